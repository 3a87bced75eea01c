#include "home/profile_tab/profile_child_screen.h"
#include "core/audio/audio_signals.h"
#include "core/signals/login_signals.h"
#include "core/signals/user_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(ProfileChildScreen,
    inject<&T::babel, &T::configuration>(),
    child<&T::debugButton>(), child<&T::logoutText>(), child<&T::versionText>(), child<&T::profileTitle>(),
    child<&T::badgeXpLevel>(), child<&T::badgeXpText>(), child<&T::badgeCoinsText>(),
    on<&T::WhenUserChanged>(UserSignals::model_CurrentUserChanged))

void ProfileChildScreen::AfterAwake() {
    logoutText->text = babel->GetText("Logout");
    logoutText->node->GetAbove<IButton>()->onClick.Add(*this, [this] { WhenLogoutClicked(); });
    versionText->text = FormatText("ver. {0}({1})", configuration->Version(), configuration->BuildNumber());
}

void ProfileChildScreen::OnEnabled() {
    const auto debug = Make<ButtonModel>();
    debug->text = "Debug";
    debug->command = "cmd://debug-screen/tapped";
    debugButton->ApplyModel(debug);
}

void ProfileChildScreen::WhenUserChanged(const Ref<BaseUser>& user) {
    if (!user) return;
    profileTitle->text = babel->GetText("Profile");
    badgeXpLevel->text = std::to_string(user->xp_level);
    badgeXpText->text = user->formatted_total_xp;
    badgeCoinsText->text = user->formatted_total_coins;
}

void ProfileChildScreen::WhenLogoutClicked() {
    bus->Publish(AudioSignals::cmd_Music_Pause, AudioPauseModel());
    bus->Publish(LoginSignals::cmd_Logout);
}

}  // namespace Kelmo
