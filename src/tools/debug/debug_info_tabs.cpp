#include "tools/debug/debug_info_tabs.h"

#include "app/workflows/refresh_manager.h"
#include "core/signals/user_signals.h"
#include "net/assets/cache_names.h"
#include "net/assets/downloaders.h"
#include "net/data/data_manager.h"

namespace Kelmo::Debug {

DESCRIBE(DebugUserInfoTab,
    inject<&T::config>(),
    child<&T::playerIDText>(), child<&T::buildNumberText>(), child<&T::userTypeText>(),
    action<&T::UploadMetricLogs>(),
    on<&T::WhenCurrentUserChanged>(UserSignals::model_CurrentUser))

DESCRIBE(DebugCacheTab, action<&T::FlushModels, &T::FlushPicturesAndSounds, &T::SimulateLowMemory>())

void DebugUserInfoTab::WhenCurrentUserChanged(const Ref<BaseUser>& user) {
    playerIDText->text = user ? user->id : "";
    userTypeText->text = user ? user->user_type : "";
}

void DebugUserInfoTab::UploadMetricLogs() { graph->Get<RefreshManager>()->UploadMetricData(); }

void DebugCacheTab::FlushModels() {
    graph->Get<IDataManager>()->Flush();
    logger->Info("The models are forgotten");
}

void DebugCacheTab::FlushPicturesAndSounds() {
    using namespace CacheNames;
    for (const std::string_view cache : {Navigation, Avatar, Default, Achievement, Boss, Questions})
        graph->Get<IImageDownloader>(cache)->Flush();
    for (const std::string_view cache : {Navigation, Default, Boss, Questions})
        graph->Get<IAudioDownloader>(cache)->Flush();
    logger->Info("The pictures and sounds in memory are forgotten");
}

void DebugCacheTab::SimulateLowMemory() { graph->Get<Device>()->memoryLow(); }

}  // namespace Kelmo::Debug
