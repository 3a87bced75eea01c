/*
 * Adds the behaviour of shift, check and backspace to ordinary keys by way of bus signals. Shift
 * and check keep a state and redraw their key whenever it changes; backspace turns being held into
 * a stream of erase signals. Each keeps its running sequences, so that a new state or being
 * switched off can stop them.
 */
#include "ui/keyboard/special_keys.h"
#include "core/signals/keyboard_signals.h"

namespace Kelmo {

DESCRIBE(KeyboardShiftKey,
    on<&T::OnShift>(KeyboardSignals::cmd_Shift),
    on<&T::OnCaretPositionChanged>(KeyboardSignals::cmd_CaretPositionChanged))
DESCRIBE(KeyboardSubmitKey, on<&T::SetSubmitState>(KeyboardSignals::cmd_SetSubmitState))
DESCRIBE(KeyboardBackspaceKey, on<&T::OnStateTransition>(KeyboardSignals::cmd_BackspaceState))

// ---- shift ----

void KeyboardShiftKey::Attach(const Ref<KeyboardKey>& key, const std::vector<Ref<Sprite>>& shiftAndCapsLock) {
    keyboardKey = key;
    sprites = shiftAndCapsLock;
    keyboardKey->SetLook(sprites[0], false);
}

void KeyboardShiftKey::OnShift() {
    if (currentShiftCase == ShiftCases::LowerCase) return SetCase(ShiftCases::Shift);
    // Read before SetCase, which kills the sequence.
    const bool nextPressIsCapslock = bool(capsSequence);
    SetCase(nextPressIsCapslock ? ShiftCases::Capslock : ShiftCases::LowerCase);
}

// The keyboard publishes this after each letter, which ends a single shift; Capslock is left
// alone.
void KeyboardShiftKey::OnCaretPositionChanged() {
    if (currentShiftCase == ShiftCases::Shift) SetCase(ShiftCases::LowerCase);
}

void KeyboardShiftKey::SetCase(ShiftCases next) {
    constexpr float capsTimer = 0.38f;
    currentShiftCase = next;
    // Without this, a third quick tap would still find the sequence running and lock again instead
    // of unlocking.
    SafeKill(capsSequence);
    if (next == ShiftCases::Shift) capsSequence = Animate().Wait(capsTimer);
    keyboardKey->SetLook(sprites[next == ShiftCases::Capslock], next != ShiftCases::LowerCase);
    // Capslock is only reached from Shift, when capitals are already on.
    if (next != ShiftCases::Capslock) bus->Publish(KeyboardSignals::cmd_SetCapital, next == ShiftCases::Shift);
}

// ---- check ----

void KeyboardSubmitKey::Attach(const Ref<KeyboardKey>& key, const std::vector<Ref<Sprite>>& checkAndWrong) {
    keyboardKey = key;
    sprites = checkAndWrong;
    Reset();
}

void KeyboardSubmitKey::SetSubmitState(bool isCorrect) {
    // Show kills the pending sequence, so it has to come before the new one is stored.
    Show(SubmitCases::Checking);
    submitSequence = Animate().Call([=, this] { Show(isCorrect ? SubmitCases::Correct : SubmitCases::Incorrect); });
}

void KeyboardSubmitKey::Show(SubmitCases look) {
    using enum ESkinColor;
    // In the order of SubmitCases: Correct, with value 2, takes Neon.
    constexpr ESkinColor faces[] = {Secondary, Dark, Neon, VeryDark};
    SafeKill(submitSequence);
    keyboardKey->SetLook(sprites[look == SubmitCases::Incorrect], look != SubmitCases::Default);
    keyboardKey->ButtonImage().color = (*keyboardKey->Model().skin)[faces[static_cast<int>(look)]];
}

// ---- backspace ----

void KeyboardBackspaceKey::OnStateTransition(ButtonStates state) {
    constexpr float delayTime = 0.5f, defaultHeldDownTime = 0.1f;
    constexpr float timeForQuickerDownTime = 0.8f, quickerHeldDownTime = 0.05f;
    // Any change of state ends the repeating, so a release needs nothing more.
    Stop();
    if (state != ButtonStates::Pressed) return;
    // Sent directly, so that even the shortest tap erases one letter.
    bus->Publish(KeyboardSignals::cmd_Backspace);
    Repeat(delayTime, defaultHeldDownTime);
    // Held down, it erases at 0, 0.6 and 0.7 seconds, and after 0.8 every 0.05.
    heldDownTimerSequence = Animate().Wait(timeForQuickerDownTime).Call([this] { Repeat(0, quickerHeldDownTime); });
}

void KeyboardBackspaceKey::Repeat(float delay, float interval) {
    // The slower repeat has to go first, or both would erase side by side.
    SafeKill(heldDownSequence);
    const auto erase = [this] { bus->Publish(KeyboardSignals::cmd_Backspace); };
    heldDownSequence = Animate().Wait(interval).Call(erase).Delay(delay).Repeat();
}

void KeyboardBackspaceKey::Stop() {
    SafeKill(heldDownSequence);
    SafeKill(heldDownTimerSequence);
}

}  // namespace Kelmo
