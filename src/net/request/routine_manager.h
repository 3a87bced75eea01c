// The host for routines of services, which are no components themselves.
#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace Kelmo {

class IRoutineManager {
public:
    virtual ~IRoutineManager() = default;
    virtual Ref<RoutineJob> StartRoutine(Routine) = 0;
    virtual void StopRoutine(const Ref<RoutineJob>&) = 0;
    virtual void ExecuteInNextFrame(std::function<void()>) = 0;
};

class IRoutineManager_Impl : public Component, public IRoutineManager {
    DESCRIBED
public:
    Ref<RoutineJob> StartRoutine(Routine routine) override { return Start(std::move(routine)); }
    void StopRoutine(const Ref<RoutineJob>&) override;
    void ExecuteInNextFrame(std::function<void()>) override;
};

}  // namespace Kelmo
