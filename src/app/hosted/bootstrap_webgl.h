// Brings the reduced scene of one game to life: an object graph, a bus, and its startup modules one a frame.
#pragma once

#include "core/bus.h"
#include "core/module_model.h"
#include "core/object_graph.h"
#include "engine/scene/node.h"

namespace Kelmo {

class BootstrapWebgl : public Component, public IBusDelegate {
    DESCRIBED
public:
    void DelayedPublish(std::string command, Payload) override;
    void DelayedRegister(const Ref<Object>& target) override;

private:
    void Prepare() override;
    void OnStarted() override { Start(LoadModules()); }
    void OnDestroyed() override;

    Routine LoadModules();
    Ref<Bus> ProvideBus() { return bus; }

    Ref<ModuleModelSet> startupModules;
    Ref<Node> startupTarget;
    std::string game;  // the template that comes after the modules

    std::unique_ptr<ObjectGraph> graph;
    Ref<Bus> bus;
};

}  // namespace Kelmo
