#include "minigames/bouncy/play/numpad.h"

#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo::BouncySums {

DESCRIBE(NumpadChannel)
DESCRIBE(Numpad, property<&T::numpadChannel, &T::integerButtons, &T::readsKeyboard>())
DESCRIBE(OnDownTheButton)

void NumpadChannel::ClearEvents() { InputPressed = DigitAwaited = {}; }

std::vector<int> DigitsTypedOn(const Keyboard& keyboard) {
    std::vector<int> digits;
    for (int digit = 0; digit <= 9; ++digit) {
        const auto has = [digit](const KeyPress& press) {
            return press.key == Key::Text && press.text.find(static_cast<char>('0' + digit)) != std::string::npos;
        };
        if (std::ranges::any_of(keyboard.presses, has)) digits.push_back(digit);
    }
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
