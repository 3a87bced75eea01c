#include "parent/signup/student_onboarding.h"
#include "core/signals/workflow_signals.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"
#include "ui/buttons/button_for.h"

namespace Kelmo {

static constexpr Command<> cmd_SaveCredentials{"cmd://studentonboarding/save-credentials"};
static constexpr Command<Json> cmd_SaveSuccess{"cmd://studentonboarding/save-success"};
static constexpr Command<Json> cmd_SaveError{"cmd://studentonboarding/save-error"};

DESCRIBE(StudentOnboardingModel, tells<&T::ProvideSpec>())
DESCRIBE(StudentEditProfileResponse, json<&T::username, &T::parent_password, &T::new_password>())
DESCRIBE(StudentOnboardingManager, singleton(), constructor<T, Ref<Bus>, Ref<IDataManager>>())
DESCRIBE(StudentOnboardingScreen,
    inject<&T::babel, &T::signupAccountManager, &T::manager>(),
    child<&T::parentPasswordInput>(), child<&T::nicknameInput>(), child<&T::passwordInput>(),
    child<&T::confirmButton>(),
    applies<&T::ApplyModel>(),
    on<&T::Save>(cmd_SaveCredentials),
    on<&T::OnEndSuccess>(cmd_SaveSuccess),
    on<&T::ShowRefusal>(cmd_SaveError),
    on<&T::Close>("cmd://studentonboarding/screen/close"))

void StudentOnboardingManager::SaveCredentials(const Ref<ApiAction>& action, const std::string& nickname,
                                               const std::string& newPassword, const std::string& parentPassword) {
    const auto request = Make<POSTRequest>(action);
    request->postParameters = {{"tab", "login"},
                               {"username", nickname},
                               {"parent_password", parentPassword},
                               {"new_password", newPassword},
                               {"new_password_repeat", newPassword}};
    request->onSuccess = [bus = bus](const Json& reply) { bus->Publish(cmd_SaveSuccess, reply); };
    request->onError = [bus = bus](int, const Json& reply) { bus->Publish(cmd_SaveError, reply); };
    dataManager->POST(request);
}

// ---- the form ----

void StudentOnboardingScreen::AfterAwake() {
    parentPasswordInput->Ask(babel->GetText("Parent account password"), babel->GetText("Parent Password"));
    nicknameInput->Ask(babel->GetText("Nickname"), babel->GetText("Nickname"));
    passwordInput->Ask(babel->GetText("Pick a cool & safe password"), babel->GetText("Password"));
    confirmButton->ApplyModel(ButtonFor(babel->GetText("Save and log in as child"), cmd_SaveCredentials));
    passwordInput->Input().ended.Add(*this, [this](const std::string&, InputField::End how) {
        if (how == InputField::End::Done) Save();
    });
}

void StudentOnboardingScreen::ApplyModel(const Ref<StudentOnboardingModel>& model) {
    editProfileAction = model->editProfileAction;
    nicknameInput->Input().SetValue(model->childUsername);
    parentPasswordInput->node->SetActive(signupAccountManager->tempPassword.empty());
}

void StudentOnboardingScreen::Save() {
    ShowErrors({});
    const std::string& known = signupAccountManager->tempPassword;
    manager->SaveCredentials(editProfileAction, nicknameInput->Value(), passwordInput->Value(),
                             known.empty() ? parentPasswordInput->Value() : known);
}

void StudentOnboardingScreen::OnEndSuccess(const Json& reply) {
    if (reply.contains("form_errors")) return ShowRefusal(reply);
    bus->Publish(SignupSignals::cmd_ChildHasLogin);
    bus->Publish(WorkflowSignals::cmd_Parent_AccountOverview_Child_Login_With_Credentials,
                 std::pair(nicknameInput->Value(), passwordInput->Value()));
    Close();
}

void StudentOnboardingScreen::ShowRefusal(const Json& reply) {
    StudentEditProfileResponse errors;
    if (reply.contains("form_errors")) Fill(errors, reply.at("form_errors"));
    if (errors.username.empty() && errors.parent_password.empty() && errors.new_password.empty())
        errors.new_password = {babel->GetText("Oh, that went wrong")};
    if (!errors.parent_password.empty()) {  // the one from the sign-up may be out of date
        signupAccountManager->ForgetPassword();
        parentPasswordInput->node->SetActive(true);
    }
    ShowErrors(errors);
}

void StudentOnboardingScreen::ShowErrors(const StudentEditProfileResponse& errors) {
    const auto first = [](const auto& messages) { return messages.empty() ? "" : messages.front(); };
    parentPasswordInput->Complain(first(errors.parent_password));
    nicknameInput->Complain(first(errors.username));
    passwordInput->Complain(first(errors.new_password));
}

void StudentOnboardingScreen::Close() { bus->Publish(ScreenStackSignals::cmd_Back); }

}  // namespace Kelmo
