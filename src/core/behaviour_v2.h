// Base of the app's own components: brings their log, what they are given, and the message bus.
#pragma once

#include "core/bus.h"
#include "core/laizy.h"
#include "core/smart_logger.h"
#include "core/object_graph.h"
#include "engine/scene/node.h"

namespace Kelmo {

// Injected fields are there from AfterAwake on. Bus handlers are called while the component is enabled; whenever it
// joins the bus, it gets the last payload of every "model://" command that it handles.
class BehaviourV2 : public Component {
protected:
    virtual void AfterAwake() {}

    // In the next frame, unless the component is switched off before. Only the last callback of a frame counts.
    void ExecuteInNextFrame(std::function<void()>);

    SmartLogger* logger = nullptr;
    ObjectGraph* graph = nullptr;
    Ref<Bus> bus;

private:
    void OnCreated() final;
    void Join() final;
    void Leave() final;
    bool Connect();

    Ref<RoutineJob> inNextFrame;
};

}  // namespace Kelmo
