#include "engine/scene/component.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Engine {

DESCRIBE(Component, property<&T::enabled>())

void Component::SetEnabled(bool on) {
    enabled = on;
    Settle();
}

Sequence& Component::Animate(EndsWhen end) {
    hasJobs = true;
    return node->stage.jobs.Animate(this, end);
}

Ref<RoutineJob> Component::Start(Routine routine, EndsWhen end) {
    hasJobs = true;
    return node->stage.jobs.Start(this, std::move(routine), end);
}

bool Component::ShouldRun() const { return created && enabled && node->IsActive(); }

void Component::Create() {
    created = true;
    OnCreated();
}

void Component::Settle() {
    if (running == ShouldRun()) return;
    if (running) {
        running = false;
        OnDisabled();
        Quit();
        return;
    }
    Join();
    if (running) return;  // joining has switched the component off and on again
    if (!ShouldRun()) return Quit();
    running = true;
    OnEnabled();
}

void Component::Quit() {
    Leave();
    if (hasJobs) node->stage.jobs.EndAllOf(this, EndsWhen::SwitchedOff);
}

void Component::Destroy() {
    const bool wasCreated = std::exchange(created, false);
    Settle();  // for the last time: nothing switches it on any more
    if (wasCreated) OnDestroyed();
    Quit();
    if (hasJobs) node->stage.jobs.EndAllOf(this, EndsWhen::Destroyed);
    ReleaseFields();
    std::exchange(node, nullptr)->Detach(*this);
    Ref<Component>(*this).Destroy();
}

}  // namespace Engine
