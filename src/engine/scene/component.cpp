#include "engine/scene/component.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Engine {

DESCRIBE(Component, accessors<&T::IsEnabled, &T::SetEnabled>("enabled"))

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
    Call(&Component::OnCreated);
}

void Component::Settle() {
    if (running == ShouldRun()) return;
    if (running) {
        running = false;
        Call(&Component::OnDisabled);
        Quit();
        return;
    }
    Call(&Component::Join);
    if (running) return;  // joining has switched the component off and on again
    if (!ShouldRun()) return Quit();
    running = true;
    Call(&Component::OnEnabled);
}

void Component::Quit() {
    Call(&Component::Leave);
    if (hasJobs && node) node->stage.jobs.EndAllOf(this, EndsWhen::SwitchedOff);  // a hook may have destroyed it
}

void Component::Destroy() {
    if (std::exchange(created, false)) {
        Settle();  // for the last time: nothing switches it on any more
        Call(&Component::OnDestroyed);
        Quit();
    }
    if (!node) return;  // a hook has destroyed it meanwhile
    if (hasJobs) node->stage.jobs.EndAllOf(this, EndsWhen::Destroyed);
    ReleaseFields();
    std::exchange(node, nullptr)->Detach(*this);
    Ref<Component>(*this).Destroy();
}

}  // namespace Engine
