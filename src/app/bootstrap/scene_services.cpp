#include "app/bootstrap/scene_services.h"

#include "core/modelizer.h"
#include "engine/device/keystore.h"
#include "engine/scene/node.h"
#include "net/metrics/metric_manager_impl.h"

#include <ranges>

namespace Kelmo {

Ref<KelmoConfiguration> ProvideServices(ObjectGraph& graph, const Platform& platform, bool isTablet) {
    graph.Provide(platform.device);
    graph.Provide(platform.http);
    graph.Provide(platform.resources);
    graph.Provide(platform.preferences);
    graph.Provide(Make<Engine::Keystore>(platform.device->facts.dataFolder / "keys"));

    const Ref<KelmoConfiguration> config = graph.Get<KelmoConfiguration>();
    config->SetTablet(isTablet);
    graph.Provide<IConfiguration>(config);
    graph.Provide<IModelizer>(Make<Modelizer>());
    graph.Provide<IMetricManager>(Make<IMetricManager_Impl>(config->DeviceId_b64(), *platform.device));
    return config;
}

void EmptyPlaces(Node& scene) {
    for (const Ref<Node>& place : std::vector(scene.Children()) | std::views::reverse)
        for (const Ref<Node>& part : std::vector(place->Children()) | std::views::reverse) part->DestroyNow();
}

}  // namespace Kelmo
