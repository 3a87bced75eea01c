// Walking and standing. A walk is a straight line, and refused where that leaves the ground; who wants to get round the
// water walks from turn to turn.
#pragma once

#include "junior/actions/action_events.h"

namespace Kelmo::Junior {

class MoveActionController : public Service {
public:
    using Service::Service;

    // Stops so far short of a TargetInteractable. A refused walk calls back just as one that has arrived.
    void Execute(const MoveEvent&, OnComplete, float distanceBeforeTargetReached = 1);
    void Cancel(const ElementBehaviourManager&);  // it stays where it is, in the clip that it has

    bool IsPathGrounded(Vec3 start, Vec3 end, const MoveEvent&, int steps) const;  // between the ends
    bool IsPointOnGround(Vec3 position) const;

    // How far one gets in a straight line on the way over land; none where that leads to the end, or there is no way.
    std::optional<Vec3> NextTurn(Vec3 start, Vec3 end) const;

    // For what is thrown or dropped: the end, at height 0, or else the last point before it that is not in the water.
    Vec3 LastPointOnGround(Vec3 start, Vec3 end) const;

    std::optional<Vec3> ShoreNear(Vec3 place) const;  // where one gets out of the water with one step; else none

private:
    bool IsOn(LayerMask, Vec3 position) const;

    PerElement<Ref<Sequence>> activeTweens;
};

class StandingStillActionController : public Service {
public:
    using Service::Service;

    void Execute(const ActionEvent&, OnComplete);  // for a random time, whatever the game's time scale
    void Cancel(const ElementBehaviourManager&);

private:
    PerElement<Ref<Sequence>> activeDelays;
};

}  // namespace Kelmo::Junior
