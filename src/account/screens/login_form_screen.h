// Logs in with a nickname, or a parent's e-mail address, and a password.
#pragma once

#include "account/login/login_manager.h"
#include "core/config/locale_configuration.h"
#include "engine/text/input_field.h"
#include "navigation/screen_interfaces.h"
#include "ui/buttons/the_button.h"

namespace Kelmo {

class LoginFormScreenModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "LoginScreen";
    static DataSpec ProvideSpec() { return DataSpec(Type); }
    static Ref<Kelmo::Route> Route();

    bool credentialsError = false;  // the last attempt was refused
    bool passwordChanged = false;   // elsewhere: the form asks `username` for the new one
    std::string username;
    bool showBackButton = true;
};

class LoginFormScreen : public RouteScreen, public IScreenBack {
    DESCRIBED
public:
    void ApplyModel(const Ref<LoginFormScreenModel>&);
    bool IsBackDisabled() const override { return !backButton->IsSwitchedOn(); }

private:
    void AfterAwake() override;
    void OnEdited(InputField&);
    void OnTyped(const InputField&);
    void OnSubmit();
    void OnLoginError(const Ref<LoginError>&);
    void Refuse(const std::string& reason);
    void FillUsername(const std::string& name) { usernameField->SetValue(name); }

    void DrawScreenVisuals();
    void ShowError(bool);
    std::string TermsText() const;

    Ref<Babel> babel;
    Ref<ILoginManager> loginManager;
    Ref<KelmoURLConfiguration> urls;
    Ref<ILocaleConfiguration> localeConfiguration;
    Ref<Text> headerText, terms, errorText;
    Ref<InputField> usernameField, passwordField;
    Ref<TheButton> loginButton, forgotUsername, forgotPassword;
    Ref<Node> error, backButton;

    Ref<LoginFormScreenModel> model;
    std::string errorMessage;
};

}  // namespace Kelmo
