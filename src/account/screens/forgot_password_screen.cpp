#include "account/screens/forgot_password_screen.h"
#include "account/screens/login_form_screen.h"
#include "engine/objects/unicode.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"
#include "ui/buttons/button_for.h"
#include "ui/modals/generic_modal_model.h"

namespace Kelmo {

static constexpr Command<> cmd_Send_Password{"cmd://login/send/recover/password"};
static constexpr Command<> cmd_Send_Nickname{"cmd://login/send/recover/nickname"};
static constexpr Command<> cmd_Done{"cmd://login/recovery/done"};

DESCRIBE(ForgotPasswordScreenModel, tells<&T::ProvideSpec>())
DESCRIBE(ForgotPasswordScreen,
    inject<&T::babel, &T::loginManager, &T::manager>(),
    child<&T::headerText>(), child<&T::bodyText>(), child<&T::inputField>(),
    child<&T::explanation>(), child<&T::sendButton>(),
    applies<&T::ApplyModel>(),
    on<&T::SendPasswordRecovery>(cmd_Send_Password),
    on<&T::SendNicknameRecorvery>(cmd_Send_Nickname),
    on<&T::GoBack>(cmd_Done))

static Ref<Route> RouteWith(const Command<>& command, bool isForgotPassword,
                            std::function<bool(const std::string&)> validation) {
    const auto model = Make<ForgotPasswordScreenModel>();
    model->command = command;
    model->isForgotPassword = isForgotPassword;
    model->validation = std::move(validation);
    const auto route = Make<Route>(ForgotPasswordScreenModel::Type);
    route->model = model;
    return route;
}

Ref<Route> ForgotPasswordScreenModel::ForgotPasswordRoute() {
    return RouteWith(cmd_Send_Password, true, [](const std::string& name) { return !name.empty(); });
}

Ref<Route> ForgotPasswordScreenModel::ForgotNicknameRoute() {
    return RouteWith(cmd_Send_Nickname, false, RecoverCredentialsManager::ValidateEmail);
}

void ForgotPasswordScreen::ApplyModel(const Ref<ForgotPasswordScreenModel>& shown) {
    model = shown;
    Explain("");
    inputField->SetValue("");
    const bool isPassword = model->isForgotPassword;
    inputField->hint->text = babel->GetText(isPassword ? "Nickname" : "E-mail");
    headerText->text = babel->GetText(isPassword ? "Forgot your password?" : "Forgot your nickname?");
    bodyText->text =
        isPassword
            ? babel->GetText(
                  "Fill in your nickname and we will send you an email with a link to reset your password. Are you "
                  "a parent and joined after 2016? Than your nickname is your email adress.")
            : babel->GetText("Fill in your email adress below and we will send you an email with your nicknames.");
    const auto button = Make<ButtonModel>();
    button->text = babel->GetText("Send");
    button->command = model->command;
    button->skin_code = "cta_orange";
    sendButton->ApplyModel(button);
}

void ForgotPasswordScreen::Explain(const std::string& text) {
    explanation->text = text;
    explanation->node->Parent()->SetActive(!text.empty());
}

std::string ForgotPasswordScreen::WhatIsWrong() const {
    return babel->GetText(model->isForgotPassword ? "Submission failed, please fill in a valid username."
                                                  : "Submission failed, please fill in a valid email adress.");
}

void ForgotPasswordScreen::Send(Sending send) {
    Explain("");
    const std::string text(Engine::Trim(inputField->Value()));
    if (!model->validation(text)) return Explain(WhatIsWrong());
    (*manager.*send)(text, Guarded(*this, [this](bool isSent, const std::string& reason) {
        if (isSent) return OnSuccess();
        Explain(reason.empty() ? WhatIsWrong() : reason);
    }));
}

void ForgotPasswordScreen::OnSuccess() {
    const char* const back = loginManager->LoggedInUser() ? "Close" : "Back to login screen";
    const auto modal = Make<GenericModalModel>();
    modal->content =
        babel->GetText("An e-mail with instructions has been sent. Make sure you look at your spamfolder too.");
    modal->imageEnum = ImagesEnum::CoachPointing;
    modal->enableBackButton = false;
    modal->buttons = {ButtonFor(babel->GetText(back), cmd_Done)};
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, modal->AsRoute("reset_password_sent_modal"));
}

// A parent may also come from a form that asks for the password once more.
void ForgotPasswordScreen::GoBack() {
    if (!loginManager->LoggedInUser())
        return bus->Publish(ScreenStackSignals::cmd_BackTo, std::string(LoginFormScreenModel::Type));
    bus->Publish(ScreenStackSignals::cmd_BackTo, std::string(ForgotPasswordScreenModel::Type));
    bus->Publish(ScreenStackSignals::cmd_Back);
}

}  // namespace Kelmo
