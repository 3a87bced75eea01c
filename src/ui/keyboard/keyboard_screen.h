// Where the keyboard appears, and how a screen keeps clear of it.
#pragma once

#include "core/behaviour_v2.h"
#include "core/builders/laizy_component.h"
#include "engine/text/input_field.h"

namespace Kelmo {

// Makes the keyboard when it is first asked for.
class KeyboardScreen : public BehaviourV2 {
    DESCRIBED
public:
    void CreateKeyboard(const Ref<InputField>&);
    void CreateKeyboardForForm(bool isNumeric);

private:
    void AfterAwake() override { node->SetParent(*place); }

    Ref<Node> place;
    LaizyComponent keyboard;
};

// While it is switched on, the scrolling view that it stands in ends above the keyboard.
class KeyboardDisplacement : public Component {
    DESCRIBED
public:
    void MakeRoom();
    void GiveBack() { isLeaving = true; }  // as the keyboard slides away, so that nothing jumps

private:
    void OnEnabled() override;
    void OnUpdate(float seconds) override;
    void OnDisabled() override { Raise(0); }
    void Raise(float height);

    Ref<Node> view;
    float raised = 0;
    float share = 1;  // of the keyboard that is still there
    bool isLeaving = false;
};

}  // namespace Kelmo
