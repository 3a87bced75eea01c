// Lets an element go after the FollowTarget of its model, frame by frame, over land and water.
#pragma once

#include "junior/actions/action_events.h"
#include "junior/looks/particle_effect.h"

namespace Kelmo::Junior {

class FollowActionController : public Service {
public:
    using Service::Service;

    void Execute(const MoveEvent&, OnComplete);  // one that is near enough already calls back at once
    void Cancel(const ElementBehaviourManager& agent) { StopIfActive(agent); }
    void StopIfActive(const ElementBehaviourManager&);

private:
    struct ActiveFollow {
        Ref<RoutineJob> routine;
        Ref<ParticleEffect> ParticleInstance;
    };

    Routine Follow(MoveEvent, OnComplete);
    void Step(const MoveEvent&, const IFollowModel&, Vec3 target) const;

    PerElement<ActiveFollow> activeFollows;
};

}  // namespace Kelmo::Junior
