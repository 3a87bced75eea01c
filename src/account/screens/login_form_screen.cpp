#include "account/screens/login_form_screen.h"
#include "core/signals/login_signals.h"
#include "core/signals/workflow_signals.h"
#include "engine/scene/setting.h"
#include "ui/buttons/button_for.h"
#include "ui/forms/tap_helpers.h"

namespace Kelmo {

static constexpr Command<> cmd_Submit{"cmd://user/login-pressed"};

DESCRIBE(LoginFormScreenModel,
    tells<&T::ProvideSpec>(),
    json<&T::credentialsError, &T::passwordChanged, &T::username, &T::showBackButton>())
DESCRIBE(LoginFormScreen,
    inject<&T::babel, &T::loginManager, &T::urls, &T::localeConfiguration>(),
    child<&T::headerText>(), child<&T::usernameField>(), child<&T::passwordField>(), child<&T::loginButton>(),
    child<&T::forgotUsername>(), child<&T::forgotPassword>(), child<&T::terms>(),
    child<&T::error>(), child<&T::errorText>(), child<&T::backButton>(),
    applies<&T::ApplyModel>(),
    on<&T::OnSubmit>(cmd_Submit),
    on<&T::OnLoginError>(LoginSignals::cmd_LoginError),
    on<&T::FillUsername>(LoginSignals::cmd_FillUsername))

Ref<Route> LoginFormScreenModel::Route() {
    const auto route = Make<Kelmo::Route>(Type);
    route->model = Make<LoginFormScreenModel>();
    return route;
}

void LoginFormScreen::AfterAwake() {
    terms->node->Add<TextLinkHandler>().LinkClicked.Add(*this, [this](const std::string& address) {
        bus->Publish(WorkflowSignals::cmd_TheApp_OpenInBrowser, address);
    });
    for (const Ref<InputField>& field : {usernameField, passwordField}) {
        field->changed.Add(*this, [this, field = field.Get()](const std::string&) { OnEdited(*field); });
        field->ended.Add(*this, [this, field = field.Get()](const std::string&, InputField::End how) {
            if (how == InputField::End::Done) OnTyped(*field);
        });
    }
}

// What a field asks for stands in it, and above it once there is something typed.
void LoginFormScreen::OnEdited(InputField& field) {
    field.node->Find("title")->Get<Text>()->text = field.Value().empty() ? "" : field.hint->text;
    ShowError(false);
}

// Whoever has typed a name goes on with the password.
void LoginFormScreen::OnTyped(const InputField& field) {
    const bool isFirst = &field == usernameField.Get() && !field.Value().empty() && passwordField->Value().empty();
    isFirst ? passwordField->Focus() : bus->Publish(cmd_Submit);
}

void LoginFormScreen::ApplyModel(const Ref<LoginFormScreenModel>& shown) {
    model = shown;
    errorMessage = babel->GetText("Sorry for interrupting you. Please login again.");  // until the server gives another
    DrawScreenVisuals();
}

// ---- what it shows ----

void LoginFormScreen::DrawScreenVisuals() {
    headerText->text = babel->GetText(model->passwordChanged ? "Fill in your new password" : "Good to see you!");
    usernameField->hint->text = babel->GetText("Username");
    passwordField->hint->text = babel->GetText("Password");
    terms->text = TermsText();
    const auto draw = [this](TheButton& button, const char* text, const Command<>& command, const char* skin) {
        const auto content = ButtonFor(babel->GetText(text), command);
        content->skin_code = skin;
        button.ApplyModel(content);
    };
    draw(*forgotUsername, "Forgot your username?", LoginSignals::cmd_RecoverUsername, "white");
    draw(*forgotPassword, "Forgot your password?", LoginSignals::cmd_RecoverPassword, "white");
    draw(*loginButton, "Login", cmd_Submit, "cta_orange");

    if (const std::string name = std::exchange(loginManager->PrefillUsername, {}); !name.empty()) FillUsername(name);
    if (model->passwordChanged) FillUsername(model->username);
    backButton->SetActive(!model->passwordChanged || model->showBackButton);
    errorText->text = errorMessage;
    ShowError(model->credentialsError);
}

std::string LoginFormScreen::TermsText() const {
    return babel->GetText("By logging into Kelmo, you acknowledge that you have read, understood and that you agree to "
                          "be bound by the <u><link={0}>Terms & Conditions</link></u> of our service.",
                          localeConfiguration->URL_LOGIN() + urls->termsAndConditions);
}

void LoginFormScreen::ShowError(bool isShown) {
    error->SetActive(isShown);
    terms->node->SetActive(!isShown);
}

// ---- what it does ----

static const char* WhatIsMissing(bool hasName, bool hasPassword) {
    if (!hasName && !hasPassword)
        return "Fill in a password and nickname. Parents log in with their email address instead of a nickname.";
    if (!hasName) return "Fill in a nickname. Parents log in with their email address.";
    return hasPassword ? nullptr : "Fill in a password.";
}

void LoginFormScreen::OnSubmit() {
    const std::string& name = usernameField->Value();
    const std::string& password = passwordField->Value();
    if (const char* const missing = WhatIsMissing(!name.empty(), !password.empty()))
        return Refuse(babel->GetText(missing));
    bus->Publish(LoginSignals::cmd_Login);
    model->credentialsError = false;
    ShowError(false);
    loginManager->LoginUser(name, password);
    usernameField->Blur();
    passwordField->Blur();
}

// The next password does not go behind the wrong one.
void LoginFormScreen::OnLoginError(const Ref<LoginError>& refusal) {
    passwordField->SetValue("");
    Refuse(refusal->error_description);
}

void LoginFormScreen::Refuse(const std::string& reason) {
    model->credentialsError = true;
    errorMessage = reason;
    DrawScreenVisuals();
}

}  // namespace Kelmo
