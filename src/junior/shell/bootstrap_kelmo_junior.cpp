#include "junior/shell/bootstrap_kelmo_junior.h"
#include "account/login/unified_login_channel.h"
#include "core/platform/platform.h"
#include "engine/scene/setting.h"
#include "junior/audio/voice_lines.h"
#include "junior/client/configuration.h"
#include "junior/client/url_config_controller.h"
#include "junior/client/user_manager_api_controller.h"
#include "junior/client/web_request_controller.h"
#include "junior/common/app_controller.h"
#include "junior/saves/wardrobe.h"
#include "junior/shell/app_manager.h"
#include "junior/travel/world_api_controller.h"

namespace Kelmo::Junior {

DESCRIBE(User, json<&T::id>())
DESCRIBE(InitModel, json<&T::home_world_href, &T::video_intro_url, &T::min_allowed_build_number, &T::user>())
DESCRIBE(BootstrapKelmoJunior,
    child<&T::cutsceneVideoPlayer>("intro"), child<&T::versionText>(), child<&T::AppUpdateRequiredScreen>(),
    child<&T::waiting>(), child<&T::withoutNetwork>(), child<&T::update>(), child<&T::leave>())

void BootstrapKelmoJunior::OnCreated() {
    const KelmoLocale locale = UnifiedLoginChannel::Of(node->stage).Locale;
    if (locale != KelmoLocale::Unknown) Use<VoiceLines>().SetLanguage(std::string(locale.Name.substr(0, 2)));
    leave->clicked.Add(*this, [this] { Logout(); });
    update->clicked.Add(*this, [this] {
        node->stage.Shared<Platform>().device->OpenUrl(ReadConfiguration(node->stage)->ClientStoreUrl());
    });
}

void BootstrapKelmoJunior::OnEnabled() {
    Use<AppController>().KeepScreenAwake(true);
    Use<AppController>().EnableEventSystem();
    Use<WorldApiController>().ResetWorldController();
    Use<Wardrobe>();  // only listens, so nobody else asks for it before the first island
    UserManagerApiController& users = Use<UserManagerApiController>();
    users.OnUserLoaded.Add(WhileOn(), [this] { OnUserLoaded(); });
    users.OnUserFailed.Add(WhileOn(), [this](bool isRefused) { isRefused ? Logout() : TryAgainLater(); });
    Use<WorldApiController>().OnHomeOutOfReach.Add(WhileOn(), [this] { ShowNetworkIsGone(); });
    users.FetchUser();
    versionText->text = VersionLine(node->stage);
}

void BootstrapKelmoJunior::OnUserLoaded() {
    Use<WebRequestController>().Get<InitModel>(
        Use<URLConfigController>().GetInitUrl(),
        Guarded(*this, [this](const Ref<InitModel>& result) { SetInitModel(*result); }),
        Guarded(*this, [this](const std::string& error) {
            Log().Error("Failed to fetch Init: {0}", error);
            TryAgainLater();
        }));
}

void BootstrapKelmoJunior::TryAgainLater() {
    constexpr float pause = 3;
    ShowNetworkIsGone();
    Animate().Wait(pause).Call([this] { Use<UserManagerApiController>().FetchUser(); });
}

// Meanwhile there is a way back to the login page.
void BootstrapKelmoJunior::ShowNetworkIsGone() {
    waiting->SetActive(false);
    withoutNetwork->SetActive(true);
    leave->node->SetActive(true);
}

void BootstrapKelmoJunior::SetInitModel(const InitModel& result) {
    const bool isTooOld = ReadConfiguration(node->stage)->BuildNumber() < result.min_allowed_build_number;
    if (!isTooOld && (!result.user || !result.home_world_href)) {
        Log().Error("Failed to fetch Init: it names no child or no home");
        return TryAgainLater();
    }
    withoutNetwork->SetActive(false);
    waiting->SetActive(!isTooOld);
    leave->node->SetActive(isTooOld);
    AppUpdateRequiredScreen->SetActive(isTooOld);
    if (isTooOld) return;

    Use<UserModelController>().userModel.id = result.user->id;
    Use<WorldApiController>().HomeWorldHref = result.home_world_href;
    if (result.video_intro_url.empty()) return FetchHomeWorld();
    cutsceneVideoPlayer->Prepare(result.video_intro_url, [this] { FetchHomeWorld(); });
}

void BootstrapKelmoJunior::FetchHomeWorld() { Use<WorldApiController>().FetchHomeWorld(); }

void BootstrapKelmoJunior::Logout() { AppManager::LogOut(node->stage); }

}  // namespace Kelmo::Junior
