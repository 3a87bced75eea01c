// Asks a new guest for a name, a parent's address and a grade, and then leads to the demo of that grade.
#pragma once

#include "core/i18n/babel.h"
#include "core/signals/login_signals.h"
#include "home/inbox/inbox_manager.h"
#include "home/profile/child_profile_manager.h"
#include "navigation/screen_interfaces.h"
#include "net/storage/player_pref_manager.h"
#include "parent/pages/form_field.h"
#include "parent/pages/tick_box.h"
#include "parent/signup/signup_account_manager.h"
#include "ui/buttons/the_button.h"
#include "ui/dropdown/the_dropdown.h"

namespace Kelmo {

class DemoGuestSignupModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "DemoGuestSignup";
    static DataSpec ProvideSpec() { return DataSpec(Type); }
    static Ref<Kelmo::Route> Route();
};

class DemoGuestSignupScreen : public RouteScreen, public IScreenBack, public ClickHandler {
    DESCRIBED
public:
    void ApplyModel(const Ref<DemoGuestSignupModel>&);
    bool IsBackDisabled() const override { return isBackDisabled; }

private:
    void AfterAwake() override;
    void OnClick(Pointer&) override;  // on a link in one of its texts
    void ShowGrades();
    void CheckNextInteractable(bool showNameError, bool showEmailError);
    std::string WhatIsWrongWithEmail() const;
    void SayWhatIsMissing();

    void WhenUserChanged(const Ref<BaseUser>& user) { currentUser = user.As<ChildUser>(); }
    void OnLoginClick() { bus->Publish(LoginSignals::cmd_LogoutWithUsername, email->Value()); }
    void OnNextClick();
    void OnEmailError(const Ref<ParentAccountFormErrors>&);
    void OnEmailSuccess();
    void LoadGuidedDemo();
    Ref<RouteModel> GuidedDemo() const;
    void Close();

    Ref<Babel> babel;
    Ref<ChildProfileManager> childProfileManager;
    Ref<SignupAccountManager> signupAccountManager;  // hears of the form on the bus
    Ref<ProfileChildModel> profile;
    Ref<PlayerPrefManager> preferences;
    Ref<ScreenHUD> screenHUD;
    Ref<App::Inbox::InboxManager> inbox;

    Ref<FormField> name, email;
    Ref<TheDropdown> grade;
    Ref<TickBox> consent;
    Ref<TheButton> next;
    Ref<Text> consentText, ageNotice;

    Ref<ChildUser> currentUser;
    Ref<GradeSelectionItemModel> selectedGrade;
    SignupData sent;
    bool isBackDisabled = false;
    bool shouldLoadDemo = false;
};

}  // namespace Kelmo
