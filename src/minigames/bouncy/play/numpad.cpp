#include "minigames/bouncy/play/numpad.h"

#include "engine/objects/unicode.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo::BouncySums {

DESCRIBE(NumpadChannel)
DESCRIBE(Numpad, property<&T::numpadChannel, &T::integerButtons, &T::readsKeyboard>())
DESCRIBE(OnDownTheButton)

void NumpadChannel::ClearEvents() { InputPressed = DigitAwaited = {}; }

std::vector<int> DigitsTypedOn(const Keyboard& keyboard) {
    std::vector<int> digits;
    for (const KeyPress& press : keyboard.presses)
        if (press.key == Key::Text)
            for (const char sign : press.text)
                if (IsDigit(sign)) digits.push_back(sign - '0');
    return digits;
}

void Numpad::OnStarted() {
    for (int digit = 0; digit < std::ssize(integerButtons); ++digit) {
        const auto key = Make<ButtonModel>();
        key->text = std::to_string(digit);
        integerButtons[digit]->ApplyModel(key);
        integerButtons[digit]->Button()->onClick.Add(*this, [this, digit] { numpadChannel->OnInputPressed(digit); });
    }
    numpadChannel->DigitAwaited.Add(*this, [this](int digit) { PointOut(digit); });
}

void Numpad::PointOut(int digit) {
    Animate(EndsWhen::SwitchedOff).Append(Punch<&Node::scale>(*integerButtons.at(digit)->node, {0.2f, 0.2f, 0}, 0.4f));
}

void Numpad::Rest(bool on) {
    for (const Ref<TheButton>& key : integerButtons)
        if (key->Button()->Interactable() == on) key->Button()->SetInteractable(!on);
}

void Numpad::OnUpdate(float) {
    if (!readsKeyboard) return;
    for (const int digit : DigitsTypedOn(node->stage.keyboard)) numpadChannel->OnInputPressed(digit);
}

void OnDownTheButton::OnPointerDown(Pointer& pointer) {
    pointer.mayClick = false;
    node->Get<TheButton>()->Button()->onClick();
}

}  // namespace Kelmo::BouncySums
