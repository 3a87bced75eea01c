// The digits of bouncy sums, from keys on the screen and from a keyboard.
#pragma once

#include "engine/scene/assets.h"
#include "engine/scene/keyboard.h"
#include "ui/buttons/the_button.h"

namespace Kelmo::BouncySums {

class NumpadChannel : public Asset {
    DESCRIBED
public:
    void OnInputPressed(int digit) { InputPressed(digit); }
    void OnDigitAwaited(int digit) { DigitAwaited(digit); }
    void ClearEvents();

    Event<int> InputPressed;
    Event<int> DigitAwaited;  // of an answer that has been given away
};

std::vector<int> DigitsTypedOn(const Keyboard&);  // in this frame, in order

class Numpad : public BehaviourV2 {
    DESCRIBED
public:
    void Rest(bool);  // it looks asleep, so that nobody wonders why a digit does not count

private:
    void OnStarted() override;
    void OnUpdate(float) override;
    void PointOut(int digit);

    Ref<NumpadChannel> numpadChannel;
    std::vector<Ref<TheButton>> integerButtons;  // from 0 to 9
    bool readsKeyboard = true;
};

// Makes a button act when the finger comes down: a rhythm cannot wait for it to go up again.
class OnDownTheButton : public Component, public PressHandler {
    DESCRIBED
    void OnPointerDown(Pointer&) override;
};

}  // namespace Kelmo::BouncySums
