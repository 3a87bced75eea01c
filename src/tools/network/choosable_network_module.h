// In place of the app's network module: the two queues, and the least that they need.
#pragma once

#include "net/assets/sprite_request_manager.h"
#include "tools/mocks/audioclip_repository_mock.h"
#include "tools/mocks/hud_mocks.h"
#include "tools/mocks/i18n_module_mock.h"

namespace Kelmo::TDD {

// The name selects nothing and only ends the address of the queue's metric: "asset" gives
// queue/asset.
Ref<INetworkManager> MakeQueue(Ref<IRoutineManager>, Ref<IRequestExecuter>, IMetricManager&, const std::string& name);

// One component plays both the clip repository and the configuration without servers, and hands
// itself out as either.
class Choosable_NetworkModule : public BehaviourV2, public IAudioclipRepositoryMock, public LocaleConfigurationMock {
    DESCRIBED

public:
    // The base mock makes a source at each call, but this one has none to give, so callers must
    // expect null.
    Ref<AudioSource> GetAudioSource(bool) override { return nullptr; }

private:
    using Executor = Ref<IRequestExecutor_WebRequest>;

    void AfterAwake() override { graph->RegisterModule(*this); }

    Ref<IAudioclipRepository> provideRepository() { return Ref<Choosable_NetworkModule>(*this); }
    Ref<IRoutineManager> provideRoutineManager() { return routines; }
    Ref<ILocaleConfiguration> provideILocaeConfiguration() { return Ref<Choosable_NetworkModule>(*this); }
    // With ScreenHUDMock a failed request waits until RetryOperations or AbortOperations is
    // called.
    Ref<IScreenHUD_UI> provideScreenHUD(Ref<ScreenHUDMock> uiMock) { return uiMock; }
    Ref<INetworkManager> provideAssetNetworkManager(Executor, Ref<IMetricManager>);
    Ref<INetworkManager> provideJSONNetworkManager(Executor, Ref<IMetricManager>);
    Ref<SpriteRequestManager> provideSpriteRequestManager(Named<Ref<INetworkManager>, "Asset">, Ref<IMetricManager>);

    // Has to be set before the graph is asked for a queue, since both queues are built on this
    // same manager.
    Ref<IRoutineManager_Impl> routines;
};

}  // namespace Kelmo::TDD
