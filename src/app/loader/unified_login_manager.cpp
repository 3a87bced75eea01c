#include "app/loader/unified_login_manager.h"
#include "account/login/login_manager.h"
#include "account/users/user_manager_impl.h"
#include "core/object_graph.h"
#include "core/platform/platform.h"
#include "core/signals/login_signals.h"
#include "core/smart_logger.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "junior/client/event_logger_controller.h"

namespace Kelmo {

DESCRIBE(UnifiedLoginManager,
    property<&T::unifiedLoginChannel>(),
    on<&T::WorkflowReady>(LoginSignals::model_LoginManagerUpdated))

static constexpr const char* mainScene = "scene_the_app";

void UnifiedLoginManager::OnCreated() {
    Preferences& preferences = *node->stage.Shared<Platform>().preferences;
    KelmoLocale& locale = unifiedLoginChannel->Locale;  // after the younger edition, still that of its child
    if (locale == KelmoLocale::Unknown) locale = KelmoLocale::FromId(preferences.Int("locale", -1));
    unifiedLoginChannel->shouldSendUsers = false;
    unifiedLoginChannel->usersData.clear();
    if (preferences.Has(kFirstTimeUnifiedLogin)) return;
    preferences.Set(kFirstTimeUnifiedLogin, std::string("false"));
    if (preferences.Has(UserManager_Impl::kCurrentUserId)) BeginMigration();
}

void UnifiedLoginManager::OnEnabled() {
    unifiedLoginChannel->LoadKelmoOriginal.Add(*this, [this] { LoadKelmoOriginal(); });
    unifiedLoginChannel->LoadKelmoJunior.Add(*this, [this] { LoadKelmoJunior(); });
}

void UnifiedLoginManager::OnDisabled() {
    unifiedLoginChannel->LoadKelmoOriginal.Remove(*this);
    unifiedLoginChannel->LoadKelmoJunior.Remove(*this);
}

// The stored accounts are known only to the main scene: it comes for a moment, and without a login.
void UnifiedLoginManager::BeginMigration() {
    loadingKelmoOriginalUsers = true;
    unifiedLoginChannel->shouldSendUsers = true;
    node->stage.scenes.Add(mainScene, Guarded(*this, [this](bool isThere) {
        if (isThere) ObjectGraph::main->Get<Bus>()->Register(*this);
    }));
}

void UnifiedLoginManager::WorkflowReady(bool) {
    if (!std::exchange(loadingKelmoOriginalUsers, false)) return;
    unifiedLoginChannel->usersData = ObjectGraph::main->Get<ILoginManager>()->GetUsersByCurrentLocale();
    unifiedLoginChannel->SendUsersToWeb();
    ObjectGraph::main->Get<Bus>()->UnRegister(*this);
    node->stage.scenes.Unload(mainScene);
    if (const Load load = std::exchange(wanted, nullptr)) (this->*load)();
}

void UnifiedLoginManager::LoadKelmoOriginal() {
    if (loadingKelmoOriginalUsers) return void(wanted = &UnifiedLoginManager::LoadKelmoOriginal);
    if (std::exchange(isLoading, true)) return;
    node->stage.scenes.Add(mainScene, Guarded(*this, [this](bool isThere) {
        isLoading = isThere;  // one that has failed may be tried again
        if (!isThere)
            return SmartLogger::GetLogger<UnifiedLoginManager>().Error("Failed to load scene: {0}", mainScene);
        unifiedLoginChannel->Locale = KelmoLocale::Unknown;  // this edition remembers its own
        unifiedLoginChannel->CloseWebview();
        unifiedLoginChannel->KelmoOriginalLoaded();
    }));
}

// It takes the code from the channel.
void UnifiedLoginManager::LoadKelmoJunior() {
    if (loadingKelmoOriginalUsers) return void(wanted = &UnifiedLoginManager::LoadKelmoJunior);
    if (std::exchange(isLoading, true)) return;
    Junior::Use<Junior::EventLoggerController>(node->stage).ShouldSendOpened = true;
    node->stage.scenes.Add("scene_kelmo_jr", [&scenes = node->stage.scenes](bool isThere) {
        if (isThere) scenes.Unload("scene_app_loader");
    });
}

}  // namespace Kelmo
