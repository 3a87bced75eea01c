// Keeps the field that has the focus above the keyboard of the system, by making room below the form.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/canvas/layout.h"
#include "engine/text/input_field.h"

namespace Kelmo {

class InputFieldOffsetter : public BehaviourV2 {
    DESCRIBED
public:
    void OnKeyboardChanged(int keyboardHeight);  // in pixels

    Ref<InputField> SelectedField;
    Event<> onFieldOffsetChange;

private:
    void AfterAwake() override;
    void OnUpdate(float) override;
    int& CachedHeight();  // of the kind of keyboard that the selected field has
    void AdjustOffset();
    void SetPadding(int padding, float delay);

    Ref<LayoutGroup> layoutGroup;
    float unitsAdjustmentFromKeyboard = 0;  // world units that stay free above the keyboard

    Ref<InputField> focusedField;  // that the room has been made for
    float bottomPadding = 0;       // the group's own
    int lastPadding = 0, difference = 0;
    float systemHeight = 0;
    int currentKeyboardHeight = 0, keyboardHeightCached = 0, keyboardHeightCachedNumberPad = 0;
    Ref<Sequence> paddingAnimation;
};

}  // namespace Kelmo
