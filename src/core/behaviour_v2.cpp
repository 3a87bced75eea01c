#include "core/behaviour_v2.h"

namespace Kelmo {

void BehaviourV2::OnCreated() {
    logger = &SmartLogger::GetLogger(Class().name);
    if (!Connect()) return logger->Error("ObjectGraph is not initialized at \"{0}\".", node->name);
    const bool wasActive = node->IsActive();
    AfterAwake();
    // What is active joins the bus once the whole branch has been created, so that a stored payload finds all children
    // ready. This one has just hidden itself, and listens nevertheless.
    if (wasActive && !node->IsActive()) bus->Register(*this);
}

bool BehaviourV2::Connect() {
    graph = ObjectGraph::main;
    if (!graph) return false;
    graph->Resolve(*this);
    bus = graph->Get<Bus>();
    return true;
}

void BehaviourV2::Join() {
    if (bus || Connect()) return bus->Register(*this);
    logger->Error("\"{0}.{1}\" bus is null, Ignoring the registration to the bus", node->name, Class().name);
}

void BehaviourV2::Leave() {
    if (inNextFrame) inNextFrame->Stop();
    if (bus) return bus->UnRegister(*this);
    if (logger) logger->Error("\"{0}.{1}\" bus is null when onDisable", node->name, Class().name);
}

static Routine RunInNextFrame(std::function<void()> call) {
    co_await NextFrame();
    call();
}

void BehaviourV2::ExecuteInNextFrame(std::function<void()> call) {
    if (!node->IsActive()) return;
    if (inNextFrame) inNextFrame->Stop();
    inNextFrame = Start(RunInNextFrame(std::move(call)));
}

}  // namespace Kelmo
