// What shift, backspace and the check key do beyond being keys. Each is added to its key when a layout is built.
#pragma once

#include "core/utilities/extensions.h"
#include "ui/keyboard/keyboard_key.h"

namespace Kelmo {

// One capital; or, after two taps in quick succession, capitals until it is tapped again.
class KeyboardShiftKey : public BehaviourV2 {
    DESCRIBED
public:
    enum class ShiftCases { LowerCase, Shift, Capslock };

    void Attach(const Ref<KeyboardKey>&, const std::vector<Ref<Sprite>>& shiftAndCapsLock);
    void OnShift();
    void OnCaretPositionChanged();

private:
    void OnDisabled() override { SafeKill(capsSequence); }
    void SetCase(ShiftCases);

    Ref<KeyboardKey> keyboardKey;
    std::vector<Ref<Sprite>> sprites;
    ShiftCases currentShiftCase = ShiftCases::LowerCase;
    Ref<Sequence> capsSequence;  // as long as it runs, the next tap locks
};

// Shows whether the answer was right.
class KeyboardSubmitKey : public BehaviourV2 {
    DESCRIBED
public:
    enum class SubmitCases { Default, Checking, Correct, Incorrect };

    void Attach(const Ref<KeyboardKey>&, const std::vector<Ref<Sprite>>& checkAndWrong);
    void SetSubmitState(bool isCorrect);
    void Reset() { Show(SubmitCases::Default); }

private:
    void OnDisabled() override { SafeKill(submitSequence); }
    void Show(SubmitCases);

    Ref<KeyboardKey> keyboardKey;
    std::vector<Ref<Sprite>> sprites;
    Ref<Sequence> submitSequence;
};

// Erases at once, and goes on, ever quicker, while it is held.
class KeyboardBackspaceKey : public BehaviourV2 {
    DESCRIBED
public:
    void OnStateTransition(ButtonStates);

    Ref<KeyboardKey> keyboardKey;

private:
    void OnDisabled() override { Stop(); }
    void Repeat(float delay, float interval);
    void Stop();

    Ref<Sequence> heldDownSequence, heldDownTimerSequence;
};

}  // namespace Kelmo
