/*
 * Keeps the focused field above the keyboard by widening the bottom padding of a layout group.
 * Each update looks for the field with the focus and for a new height of the system's keyboard; a
 * signal can bring a height too. Both lead to AdjustOffset, which works out the room, and on to
 * SetPadding, which animates it.
 */
#include "ui/forms/input_field_offsetter.h"
#include "core/signals/keyboard_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

#include <algorithm>

namespace Kelmo {

DESCRIBE(InputFieldOffsetter,
    property<&T::layoutGroup, &T::unitsAdjustmentFromKeyboard>(),
    on<&T::OnKeyboardChanged>(KeyboardSignals::cmd_ChangeKeyboardHeight))

void InputFieldOffsetter::AfterAwake() { bottomPadding = layoutGroup->padding.bottom; }

void InputFieldOffsetter::OnUpdate(float) {
    if (!SelectedField || !SelectedField->HasFocus()) {
        const std::vector<Ref<InputField>> fields = node->GetAllBelow<InputField>();
        const auto focused = std::ranges::find_if(fields, &InputField::HasFocus, &Ref<InputField>::Get);
        const Ref<InputField> next = focused == fields.end() ? nullptr : *focused;
        if (std::exchange(SelectedField, next) != next) AdjustOffset();
    }
    const float height = node->stage.keyboard.height;
    if (std::exchange(systemHeight, height) != height) OnKeyboardChanged(static_cast<int>(height));
}

int& InputFieldOffsetter::CachedHeight() {
    using enum InputField::Content;
    const InputField::Content content = SelectedField->content;
    const bool isNumberPad = content == IntegerNumber || content == DecimalNumber || content == Pin;
    return isNumberPad ? keyboardHeightCachedNumberPad : keyboardHeightCached;
}

void InputFieldOffsetter::OnKeyboardChanged(int keyboardHeight) {
    // A height of 0 is not kept, so the next field can get its room before the keyboard is up.
    if (keyboardHeight > 0 && SelectedField) CachedHeight() = keyboardHeight;
    currentKeyboardHeight = keyboardHeight;
    AdjustOffset();
}

// The room grows from field to field, and is given back only when none has the focus.
void InputFieldOffsetter::AdjustOffset() {
    constexpr int margin = 60;
    if (!SelectedField || (currentKeyboardHeight == 0 && CachedHeight() == 0)) {
        difference = 0;
        // With no height known yet the field is forgotten as well, so that it is measured once a
        // height arrives.
        focusedField = nullptr;
        return SetPadding(0, 0.1f);
    }
    if (std::exchange(focusedField, SelectedField) == SelectedField) return;
    const Screen& screen = node->stage.screen;
    const float height = static_cast<float>(CachedHeight() > 0 ? CachedHeight() : currentKeyboardHeight);
    const float top = screen.ToStage({0, screen.pixels.y - height}).y + unitsAdjustmentFromKeyboard * worldUnit;
    const Transform field = SelectedField->node->ToStage();
    if (field.origin.y >= top) return;
    // Added up, because the field already stands on the room given so far. At 70 under a top of
    // 800 it gets 730 + 60 = 790.
    difference += static_cast<int>(field.Inverse().Turn({0, top - field.origin.y, 0}).y) + margin;
    SetPadding(difference, 0);
}

void InputFieldOffsetter::SetPadding(int padding, float delay) {
    if (std::exchange(lastPadding, padding) == padding) return;
    SafeKill(paddingAnimation);
    // Counted from the layout's own padding, so an animation stopped halfway leaves no error
    // behind.
    const float end = bottomPadding + static_cast<float>(padding);
    paddingAnimation = Animate()
        .Wait(delay)
        .Append(To<&LayoutGroup::padding, &Edges::bottom>(*layoutGroup, end, 0.25f))
        .Call([this] { onFieldOffsetChange(); });
}

}  // namespace Kelmo
