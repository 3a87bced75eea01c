/*
 * Checks each part of a date when editing of its field ends, and tells listeners whether it is
 * right or wrong. The end of a field leads to Validate, which keeps quiet while the keyboard is
 * open, and from there to Check. A text that is no whole number raises neither event.
 */
#include "ui/forms/input_field_date_validation.h"
#include "engine/scene/setting.h"
#include "engine/time/moment.h"

#include <charconv>

namespace Kelmo {

DESCRIBE(InputFieldDateValidation, property<&T::dayField, &T::monthField, &T::yearField>())

std::optional<int> WholeNumber(std::string_view text) {
    int number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The whole text has to be read: "12a", an empty text and a number too large for int all give
    // nothing.
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

int ThisYear() { return std::stoi(FormatLocal(Now(), "%Y")); }

void InputFieldDateValidation::OnStarted() {
    dayField->Field().ended.Add(*this, [this](const std::string&, InputField::End) { ValidateDay(); });
    monthField->Field().ended.Add(*this, [this](const std::string&, InputField::End) { ValidateMonth(); });
    yearField->Field().ended.Add(*this, [this](const std::string&, InputField::End) { ValidateYear(); });
}

InputFieldRichText& InputFieldDateValidation::FieldOf(DateValidationType type) const {
    return *(type == DateValidationType::Day ? dayField : type == DateValidationType::Month ? monthField : yearField);
}

void InputFieldDateValidation::Validate(DateValidationType type) {
    if (!IsExternalKeyboardOpen) Check(type);
}

void InputFieldDateValidation::Check(DateValidationType type) {
    // Indexed by the enumeration, so the order of both must match. Both ends count: day 31 is
    // right, 32 is wrong.
    const std::pair<int, int> ranges[] = {{1, 31}, {1, 12}, {ThisYear() - 100, ThisYear()}};
    const auto [least, most] = ranges[static_cast<int>(type)];
    if (const std::optional<int> value = WholeNumber(FieldOf(type).GetUserInput()))
        (least <= *value && *value <= most ? OnCorrectInput : OnWrongInput)(type);
}

}  // namespace Kelmo
