// Checks the day, the month and the year of a date, each by itself: the 31st of February passes.
#pragma once

#include "ui/forms/input_field_keyboard.h"

namespace Kelmo {

enum class DateValidationType { Day, Month, Year };

class InputFieldDateValidation : public Component, public IInputFieldValidation {
    DESCRIBED
public:
    // These say nothing while the keyboard is open, nor about a text that is no number.
    void ValidateDay() { Validate(DateValidationType::Day); }
    void ValidateMonth() { Validate(DateValidationType::Month); }
    void ValidateYear() { Validate(DateValidationType::Year); }

    void Check(DateValidationType);  // also while it is open
    InputFieldRichText& FieldOf(DateValidationType) const;

    Event<DateValidationType> OnWrongInput, OnCorrectInput;

private:
    void OnStarted() override;
    void Validate(DateValidationType);

    Ref<InputFieldRichText> dayField, monthField, yearField;
};

std::optional<int> WholeNumber(std::string_view text);
int ThisYear();

}  // namespace Kelmo
