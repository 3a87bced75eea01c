#include "app/hosted/bootstrap_webgl.h"

#include "core/config/kelmo_configuration.h"
#include "core/smart_logger.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo {

DESCRIBE(BootstrapWebgl, singletonModule(),
    property<&T::startupModules, &T::startupTarget, &T::game>(),
    providesSingleton<&T::ProvideBus>())

void BootstrapWebgl::Prepare() {
    node->stage.frameRate = 30;
    graph = ObjectGraph::Create(*this);
    ObjectGraph::main = graph.get();
    bus = Make<Bus>(*this);
}

Routine BootstrapWebgl::LoadModules() {
    for (const Ref<ModuleModel>& module : startupModules->dataSet) {
        co_await EndOfFrame();
        if (!module->enabled) continue;
        SmartLogger::GetLogger<BootstrapWebgl>().Debug("---load {0}", module->name);
        node->stage.templates.Instantiate(module->moduleTemplate, *startupTarget);
    }
    const std::string version = graph->Get<KelmoConfiguration>()->Version();  // the engine is released with the app
    SmartLogger::GetLogger<BootstrapWebgl>().Info("Kelmo\nversion:{0}\nengine version:{0}", version);
    node->stage.templates.Instantiate(game, *startupTarget);
}

// What has come last goes first.
void BootstrapWebgl::OnDestroyed() {
    for (const Ref<Node>& place : node->Children())
        for (const Ref<Node>& part : std::vector(place->Children()) | std::views::reverse) part->DestroyNow();
    if (ObjectGraph::main == graph.get()) ObjectGraph::main = nullptr;
    graph.reset();
}

void BootstrapWebgl::DelayedPublish(std::string command, Payload payload) {
    node->stage.AtEndOfFrame([bus = bus, command, payload] { bus->Publish(command, payload); });
}

void BootstrapWebgl::DelayedRegister(const Ref<Object>& target) {
    node->stage.AtEndOfFrame([bus = bus, target] {
        if (target) bus->Register(*target);
    });
}

}  // namespace Kelmo
