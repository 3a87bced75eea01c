/*
 * Provides two request queues, named Asset and JSON, and the sprite requests that run over the
 * first. MakeQueue builds both with the same routines and the same type of executor, but gives
 * each a metric of its own.
 */
#include "tools/network/choosable_network_module.h"

#include "engine/scene/setting.h"

namespace Kelmo::TDD {

// The routines are set as a property, since this module is itself what provides IRoutineManager to
// the graph.
DESCRIBE(Choosable_NetworkModule,
    singletonModule(),
    property<&T::routines>(),
    providesSingleton<&T::provideRepository>(),
    providesSingleton<&T::provideRoutineManager>(),
    providesSingleton<&T::provideILocaeConfiguration>(),
    providesSingleton<&T::provideScreenHUD>(),
    providesSingleton<&T::provideAssetNetworkManager>("Asset"),
    providesSingleton<&T::provideJSONNetworkManager>("JSON"),
    providesSingleton<&T::provideSpriteRequestManager>())

Ref<INetworkManager> MakeQueue(Ref<IRoutineManager> routines, Ref<IRequestExecuter> executor, IMetricManager& metrics,
                               const std::string& name) {
    // The limit is given to each queue, so the two together can have ten requests under way.
    constexpr int requestsUnderWay = 5;
    return Make<INetworkManager_Impl>(std::move(routines), std::move(executor), requestsUnderWay,
                                      metrics.CreateDeltaMetric("delta://network-requests/queue/" + name));
}

Ref<INetworkManager> Choosable_NetworkModule::provideAssetNetworkManager(Executor executor,
                                                                         Ref<IMetricManager> metrics) {
    return MakeQueue(routines, executor, *metrics, "asset");
}

Ref<INetworkManager> Choosable_NetworkModule::provideJSONNetworkManager(Executor executor,
                                                                        Ref<IMetricManager> metrics) {
    return MakeQueue(routines, executor, *metrics, "json");
}

// Named picks the queue that is provided above as Asset, so sprites share its limit with the other
// requests there.
Ref<SpriteRequestManager> Choosable_NetworkModule::provideSpriteRequestManager(
    Named<Ref<INetworkManager>, "Asset"> queue, Ref<IMetricManager> metrics) {
    return Make<SpriteRequestManager>(queue, *metrics, node->stage.Shared<Sprites>());
}

}  // namespace Kelmo::TDD
