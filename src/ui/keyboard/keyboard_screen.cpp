/*
 * Puts the keyboard on its target node and passes requests on to it, while a displacement lifts
 * the bottom of the surrounding scroll view by as much as the keyboard still covers.
 */
#include "ui/keyboard/keyboard_screen.h"
#include "core/signals/keyboard_signals.h"
#include "engine/scene/setting.h"
#include "ui/keyboard/keyboard.h"
#include "ui/scroll/scroll_rect_pro.h"

namespace Kelmo {

DESCRIBE(KeyboardScreen,
    inject<&T::place>("go://keyboard-target"),
    property<&T::keyboard>(),
    on<&T::CreateKeyboard>(KeyboardSignals::cmd_Create),
    on<&T::CreateKeyboardForForm>(KeyboardSignals::cmd_CreateForForm))
DESCRIBE(KeyboardDisplacement)

void KeyboardScreen::CreateKeyboard(const Ref<InputField>& field) {
    keyboard.Get<Keyboard>(true)->CreateKeyboard(field);
}

void KeyboardScreen::CreateKeyboardForForm(bool isNumeric) { keyboard.Get<Keyboard>(true)->CreateKeyboard(isNumeric); }

void KeyboardDisplacement::OnEnabled() {
    if (const Ref<ScrollRectPro> scroller = node->GetAbove<ScrollRectPro>()) view = *scroller->node;
    OnUpdate(0);
}

void KeyboardDisplacement::MakeRoom() {
    isLeaving = false;
    share = 1;
    node->SetActive(true);
}

// The window may change, and large screens draw their questions larger.
void KeyboardDisplacement::OnUpdate(float seconds) {
    if (isLeaving) share = std::max(share - seconds / Keyboard::secondsToLeave, 0.0f);
    // Switching off runs OnDisabled, which gives back what is left of the room.
    if (share == 0) return node->SetActive(false);
    // The height is in stage units, so it is divided by the view's scale: 600 at scale 2 becomes
    // 300.
    if (view) Raise(ease::InOutQuad(share) * Keyboard::HeightOn(node->stage) / view->ToStage().Scale().y);
}

void KeyboardDisplacement::Raise(float height) {
    if (!view || height == raised) return;
    // Applies only the difference: from 300 to 120 it returns 180.
    view->SetOffsets(view->Offsets().Without({.bottom = height - std::exchange(raised, height)}));
}

}  // namespace Kelmo
