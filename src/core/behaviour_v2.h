// Base of the app's own components: brings the object graph and the message bus.
#pragma once

#include "core/bus.h"
#include "core/object_graph.h"
#include "engine/scene/node.h"

namespace Kelmo {

// Injected fields are there from AfterAwake on. Bus handlers are called from then on, but not while
// the component is disabled.
class BehaviourV2 : public Component {
protected:
    virtual void AfterAwake() {}

    ObjectGraph* graph = nullptr;
    Ref<Bus> bus;

private:
    void OnCreated() final {
        graph = ObjectGraph::main;
        bus = graph->Get<Ref<Bus>>();
        graph->InjectFields(*this);
        const bool wasActive = node->IsActive();
        AfterAwake();
        if (wasActive) bus->Register(*this);
    }
    void Join() final { bus->Register(*this); }
    void Leave() final {
        if (bus) bus->UnRegister(*this);
    }
};

}  // namespace Kelmo
