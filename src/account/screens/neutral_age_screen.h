// Asks whoever wants to play without an account for their age: children fetch a grown-up first.
#pragma once

#include "core/i18n/babel.h"
#include "navigation/route.h"
#include "navigation/screen_interfaces.h"
#include "net/data/data_spec.h"
#include "ui/buttons/the_button.h"
#include "ui/forms/input_field_date_validation.h"

#include <optional>

namespace Kelmo {

class NeutralAgeScreenModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "NeutralAge";
    static DataSpec ProvideSpec() { return DataSpec(Type); }
    static Ref<Kelmo::Route> Route();
};

class NeutralAgeScreen : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<NeutralAgeScreenModel>&);
    void ReturnToLogin();

    static bool IsValidDate(const std::string& day, const std::string& month, const std::string& year);

private:
    void AfterAwake() override;
    void OnDisabled() override;
    void ShowError(DateValidationType);
    void HideError(DateValidationType);
    void ShowFeedback(const std::string& text);
    void VerifyAge();
    void AskForCaretaker();

    Ref<Babel> babel;
    Ref<Text> neutralAgeScreenText, title, feedback;
    Ref<InputFieldDateValidation> dateValidation;
    std::optional<DateValidationType> currentErrorType;
    Ref<TheButton> ctaButton;
};

}  // namespace Kelmo
