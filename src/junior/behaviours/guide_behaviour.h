// The hand that shows the way: it bobs over its target while enough of that is in view, and else waits on free ground
// near the edge of the screen, on the line from the main character to the target, where a tap on it leads to the
// target. It can also show how to throw. It never completes by itself.
#pragma once

#include "junior/elements/safe_view.h"
#include "junior/elements/element_behaviour.h"

namespace Kelmo::Junior {

class GuideBehaviour : public ElementBehaviour, public ITargetedBehaviour {
    DESCRIBED
public:
    GuideBehaviour() : ElementBehaviour(EBehaviourId::Guide, EBehaviourType::Goal) {}

    void RequestGuide(ElementBehaviourManager& next) { GuideTo(next, false); }
    void ShowThrowing(ElementBehaviourManager& thrower) { GuideTo(thrower, true); }  // until that one throws
    Ref<ElementBehaviourManager> Target() const override { return target; }
    bool IsOnTarget() const { return isOnTarget; }

private:
    void OnCreated() override;
    void GuideTo(ElementBehaviourManager& next, bool toThrow);
    void StartBehaviour() override;
    void OnBehaviourStopped() override;

    void EnableHand();
    void DisableHand();
    void TweenHandAndShadow();
    void TweenPull();
    Routine VisibilityLoop();
    void MoveHand();
    void SendToTarget();
    void KeepWhatIsHeld() {}  // a mere tap drops it, and then there would be nothing to throw
    float GetTargetViewportCoverage(const WorldCamera&) const;
    Vec3 PlaceOverTarget() const;
    Vec3 PlaceAtTheEdge(const WorldCamera&) const;
    Vec3 NearestFreePlace(Vec3 edge, Vec3 feet, const SafeView&) const;
    Bounds3 BoundsAt(Vec3 place) const;
    Vec3 Offset() const { return {offset.at(0), offset.at(1), 0}; }

    std::vector<float> offset{0, 1};  // from the ground, and nearer to it over what is low
    Ref<ElementBehaviourManager> target;
    bool isOnTarget = false, showsThrow = false;
    Ref<Sequence> handSequence, hoverTween;
    Ref<RoutineJob> visibilityLoop;
};

}  // namespace Kelmo::Junior
