#include "parent/signup/demo_guest_signup_screen.h"
#include "core/signals/user_signals.h"
#include "core/signals/workflow_signals.h"
#include "engine/objects/unicode.h"
#include "engine/scene/setting.h"
#include "navigation/route_to.h"
#include "navigation/screen_stack_signals.h"
#include "net/metrics/attribution_event.h"
#include "parent/signup/email_address.h"
#include "ui/buttons/button_for.h"

namespace Kelmo {

static constexpr Command<> cmd_NextClick{"cmd://guest/email/next/click"};
static constexpr const char* txn_ChangeGrade = "txn://guided-demo/change-grade";

DESCRIBE(DemoGuestSignupModel, tells<&T::ProvideSpec>())
DESCRIBE(DemoGuestSignupScreen,
    inject<&T::babel, &T::childProfileManager, &T::signupAccountManager, &T::profile, &T::preferences, &T::screenHUD>(),
    inject<&T::inbox>(),
    child<&T::name>(), child<&T::email>(), child<&T::grade>(), child<&T::consent>("tick"), child<&T::next>(),
    child<&T::consentText>("sentence"), child<&T::ageNotice>(),
    applies<&T::ApplyModel>(),
    on<&T::WhenUserChanged>(UserSignals::model_CurrentUserChanged),
    on<&T::OnNextClick>(cmd_NextClick),
    on<&T::OnLoginClick>("cmd://guest/email/login/clicked"),
    on<&T::OnEmailSuccess>(SignupSignals::cmd_EmailOnly_Success),
    on<&T::OnEmailError>(SignupSignals::cmd_EmailOnly_Errored),
    on<&T::LoadGuidedDemo>(UserSignals::cmd_GradeChanged))

// A button that is off says nothing of a tap.
class TapOnNext : public Component, public ClickHandler {
    DESCRIBED
public:
    Event<> tapped;

private:
    void OnClick(Pointer&) override { tapped(); }
};
DESCRIBE(TapOnNext)

Ref<Route> DemoGuestSignupModel::Route() { return RouteTo(Type, Make<DemoGuestSignupModel>()); }

// ---- the form ----

void DemoGuestSignupScreen::AfterAwake() {
    name->Input().ended.Add(*this, [this](auto&&...) { CheckNextInteractable(true, false); });
    email->Input().ended.Add(*this, [this](auto&&...) { CheckNextInteractable(false, true); });
    consent->onValueChanged.Add(*this, [this](bool) { CheckNextInteractable(true, true); });
    next->node->Add<TapOnNext>().tapped.Add(*this, [this] { SayWhatIsMissing(); });
}

void DemoGuestSignupScreen::ApplyModel(const Ref<DemoGuestSignupModel>&) {
    isBackDisabled = true;
    name->Ask(babel->GetText("Name"));
    email->Ask(babel->GetText("email address"));
    ShowGrades();
    next->ApplyModel(ButtonFor(babel->GetText("Next"), cmd_NextClick));
    next->Button()->SetInteractable(false);
}

void DemoGuestSignupScreen::ShowGrades() {
    TheDropdown::Options options;
    for (const Ref<GradeSelectionItemModel>& item : profile->grades) {
        const auto option = Make<TheDropdown::OptionData>();
        option->index = static_cast<int>(options.size());
        option->text = item->grade;
        option->selected = item->grade == profile->grade;
        option->routeModel = item->guided_demo;
        options.push_back(option);
    }
    grade->ApplyModel(options, std::max(profile->gradeIdx(), 0));
}

void DemoGuestSignupScreen::OnClick(Pointer& pointer) {
    for (const Ref<Text>& text : {consentText, ageNotice})
        if (const std::string address = text->LinkAt(pointer.position); !address.empty())
            bus->Publish(WorkflowSignals::cmd_TheApp_OpenInBrowser, address);
}

std::string DemoGuestSignupScreen::WhatIsWrongWithEmail() const {
    if (email->Value().empty()) return babel->GetText("Email address is required.");
    return IsEmailAddress(email->Value()) ? "" : babel->GetText("Invalid email address.");
}

// Nobody is told off for a field that they have not come to yet.
void DemoGuestSignupScreen::CheckNextInteractable(bool showNameError, bool showEmailError) {
    const std::string nameError = name->Value().empty() ? babel->GetText("Name is required") : "";
    const std::string emailError = WhatIsWrongWithEmail();
    if (showNameError) name->Complain(nameError);
    if (showEmailError) email->Complain(emailError);
    next->Button()->SetInteractable(nameError.empty() && emailError.empty() && consent->IsOn());
}

void DemoGuestSignupScreen::SayWhatIsMissing() {
    CheckNextInteractable(true, true);
    if (consent->IsOn()) return;
    Animate()
        .Append(To<&Node::scale>(*consent->node, {1.4f, 1.4f, 1}, 0.15f))
        .Append(To<&Node::scale>(*consent->node, {1, 1, 1}, 0.5f, ease::OutBounce));
}

// ---- sending it ----

void DemoGuestSignupScreen::OnNextClick() {
    if (!currentUser || profile->grades.empty()) return;
    selectedGrade = profile->grades.at(grade->Selected() ? grade->Selected()->index : 0);
    sent = {name->Value(), email->Value(), selectedGrade->grade, currentUser->id};
    currentUser->grade = selectedGrade->grade;
    bus->Publish(SignupSignals::cmd_EmailOnly_Create, sent);
}

void DemoGuestSignupScreen::OnEmailError(const Ref<ParentAccountFormErrors>& errors) {
    const std::string text = errors->ToString();
    email->Complain(text.empty() ? babel->GetText("Oh, that went wrong") : std::string(Engine::Trim(text)));
}

void DemoGuestSignupScreen::OnEmailSuccess() {
    if (!std::exchange(isBackDisabled, false)) return;  // the answer to a second tap
    preferences->SetKeyValue(PlayerPrefManager::KEY_GUEST_EMAIL, sent.email);
    preferences->SetKeyValue(PlayerPrefManager::KEY_GUEST_NAME, sent.name);
    preferences->SetKeyValue(PlayerPrefManager::KEY_GUEST_ID, sent.user_id);
    currentUser->display_name = sent.name;
    inbox->GetMessageList();  // which greets the child by its name
    childProfileManager->ChangeGrade(selectedGrade);
    bus->Publish(AttributionSignals::cmd_Attribution_Send_Event, AttributionEventData{"parent-lead-signed-up"});
    shouldLoadDemo = GuidedDemo() && childProfileManager->CanChangeGrades();
    if (!shouldLoadDemo) return Close();
    screenHUD->BeginTransaction(txn_ChangeGrade);
}

Ref<RouteModel> DemoGuestSignupScreen::GuidedDemo() const {
    if (!currentUser) return nullptr;
    return selectedGrade->guided_demo ? selectedGrade->guided_demo : currentUser->guided_demo;
}

// A change of grade that is taken back is announced, too.
void DemoGuestSignupScreen::LoadGuidedDemo() {
    if (!std::exchange(shouldLoadDemo, false)) return;
    screenHUD->EndTransactionIfContains(txn_ChangeGrade);
    if (profile->grade_id != selectedGrade->id) return Close();
    bus->Publish(ScreenStackSignals::cmd_ReplaceScreen, Make<Route>(GuidedDemo()));
}

void DemoGuestSignupScreen::Close() { bus->Publish(ScreenStackSignals::cmd_Back); }

}  // namespace Kelmo
