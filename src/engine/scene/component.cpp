#include "engine/scene/component.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Engine {

DESCRIBE(Component, property<&T::enabled>())

void Component::SetEnabled(bool on) {
    enabled = on;
    Settle();
}

Sequence& Component::Animate() {
    const Ref<Sequence> sequence = Make<Sequence>();
    node->stage.tweens.Add(this, sequence);
    return *sequence;
}

Ref<RoutineJob> Component::Start(Routine routine) {
    const Ref<RoutineJob> job = Make<RoutineJob>(std::move(routine), node->stage.clock.frame);
    node->stage.routines.Add(this, job);
    job->Resume();
    return job;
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
    node->stage.routines.StopAllOf(this);
}

void Component::Destroy() {
    const bool wasCreated = std::exchange(created, false);
    Settle();  // for the last time: nothing switches it on any more
    if (wasCreated) OnDestroyed();
    Quit();
    node->stage.tweens.StopAllOf(this);
    ReleaseFields();
    std::exchange(node, nullptr)->Detach(*this);
    Ref<Component>(*this).Destroy();
}

}  // namespace Engine
