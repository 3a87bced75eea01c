/*
 * Connects the account and settings screens with their test cases. AccountTesters returns a table
 * that pairs each tester's name with a template and a function, which receives the tester and the
 * case's JSON and gives the screen its model. Where the model needs converting or has parts that
 * JSON can't hold, one of the functions above the table builds it by hand; the other rows use the
 * shared Applies and AppliesNew.
 */
#include "account/countries/country_selection_screen.h"
#include "account/screens/choose_user_screen.h"
#include "account/screens/forgot_password_screen.h"
#include "account/screens/landing_login_screen.h"
#include "account/screens/login_form_screen.h"
#include "account/screens/neutral_age_screen.h"
#include "app/settings/sound_settings_screen.h"
#include "parent/settings/notification_screens.h"
#include "parent/signup/student_onboarding.h"
#include "tools/testers/testers.h"
#include "ui/scroll/scroll_rect_pro.h"

namespace Kelmo::TDD {

// Without the hooks of a reply, which would tell the app of a new user.
static Ref<BaseUser> ConvertToUser(const Json& data) {
    const auto user = Make<BaseUser>();
    Engine::Fill(*user, data);
    return user;
}

static void ApplyAccountTile(Tester& tester, const Json& data) {
    tester.Subject<AccountTile>().ApplyModel(ConvertToUser(data));
}

static void ApplyChooseUser(Tester& tester, const Json& data) {
    std::vector<Ref<BaseUser>> users;
    // All users are converted before the screen is touched, so bad user data fails before anything
    // is applied.
    for (const Json& user : data.at("users")) users.push_back(ConvertToUser(user));
    Applies<ChooseUserScreen, ChooseUserScreenModel>(tester, data);
    tester.Subject<ChooseUserScreen>().ApplyUserData(users);
    // Comes last, once the users are in the list, so that each case is seen from the same scroll
    // position.
    tester.Subject<ScrollRectPro>().SetHorizontalNormalizedPosition(0);
}

static void ApplyCountries(Tester& tester, const Json& data) {
    const auto model = Make<CountrySelectionScreenModel>();
    // A case may leave out isFirstTime, which then counts as false; localeId is read without a
    // fallback.
    model->isFirstTime = ValueAt(data, "isFirstTime", false);
    model->currentLocale = KelmoLocale::FromId(data.at("localeId"));
    tester.Subject<CountrySelectionScreen>().ApplyModel(model);
}

// The case's JSON is ignored, so every case of this tester shows the same model.
static void ApplyForgotPassword(Tester& tester, const Json&) {
    const auto model = Make<ForgotPasswordScreenModel>();
    model->command = "cmd://login/send/recover/password";
    // Stands in for real validation: any text passes except the empty one.
    model->validation = [](const std::string& text) { return !text.empty(); };
    model->isForgotPassword = true;
    tester.Subject<ForgotPasswordScreen>().ApplyModel(model);
}

static void ApplyOnboarding(Tester& tester, const Json& data) {
    const auto model = Make<StudentOnboardingModel>();
    model->childUsername = TextAt(data, "childUsername");
    model->editProfileAction = ValueAt<Ref<ApiAction>>(data, "editProfileAction");
    tester.Subject<StudentOnboardingScreen>().ApplyModel(model);
}

TesterTable AccountTesters() {
    // A row holds the tester's name, the template, the function that applies a case and, if
    // wanted, named extra controls. The template's text can carry options, as with the size of the
    // account tile, whose "DeleteMode" control calls SetDeleteMode.
    return {"accounts", {
        {"ux_LandingLoginScreen", "landing_login_screen", AppliesNew<LandingLoginScreen, LandingLoginScreenModel>},
        {"ux_LoginFormScreen", "login_form_screen", Applies<LoginFormScreen, LoginFormScreenModel>},
        {"ux_ForgotPasswordScreen", "forgot_password_screen", ApplyForgotPassword},
        {"ux_NeutralAgeScreen", "neutral_age_screen", AppliesNew<NeutralAgeScreen, NeutralAgeScreenModel>},
        {"ux_CountrySelectionScreen", "country_selection_screen", ApplyCountries},
        {"ux_AccountTile", "account_tile size=420,460", ApplyAccountTile,
         {{"DeleteMode", Calls<&AccountTile::SetDeleteMode>}}},
        {"ux_ChooseUserScreen", "choose_user_screen", ApplyChooseUser},
        {"ux_StudentOnboarding", "student_onboarding_screen", ApplyOnboarding},
        {"ux_SoundSettingsScreen", "sound_settings_screen", Applies<SoundSettingsScreen, ProfileChildModel>},
        {"ux_StudentNotificationSettingsScreen", "student_notifications_screen",
         Applies<StudentNotificationsSettingsScreen, StudentNotificationSettingsModel>},
    }};
}

}  // namespace Kelmo::TDD
