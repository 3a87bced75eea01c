// The child pulls the main character back like a sling, and what it holds flies the other way in ever smaller hops.
// The flight goes on after the behaviour has completed; where it ends, the thing may break or be fetched.
#pragma once

#include "engine/scene/pointer.h"
#include "engine/world/line_renderer.h"
#include "junior/behaviours/carrying_behaviours.h"

namespace Kelmo::Junior {

struct ThrowProperties {
    float throwDistance = 2, throwHeight = 1;  // of the first hop
    float throwDuration = 0.4f;                // of all
    int bounces = 0;
};

class ThrowBehaviour : public ElementBehaviour, public ITargetedBehaviour, public DragHandler {
    DESCRIBED
public:
    ThrowBehaviour() : ElementBehaviour(EBehaviourId::Throw, EBehaviourType::Goal) {}

    ThrowProperties CalculateThrowProperties(ElementModel& thrown) const;
    Ref<ElementBehaviourManager> Target() const override { return currentTarget; }

    float durationModifier = 1;

private:
    void OnCreated() override;
    void OnBeginDrag(Pointer&) override;
    void OnDrag(Pointer&) override;
    void OnEndDrag(Pointer&) override;
    Ref<ElementBehaviourManager> TryGetValidTarget() const;
    bool HoldsWhatCannotBeThrown() const;
    void TakeAim(const Pointer&);
    void UpdateThrowDirection(Vec2 pointerPosition);
    void ShowThrowArc(Vec3 start);
    void HideThrowArc();
    Vec3 GetArcPoint(Vec3 start, float share) const;

    void StartBehaviour() override;
    void Launch(ElementBehaviourManager& thrown);
    void Land(ElementBehaviourManager& thrown);
    bool CheckForBreak(ElementBehaviourManager& thrown);

    Ref<LineRenderer> arcRenderer;
    ThrowProperties flight;
    Vec2 dragStart;
    Vec3 throwDirection;
    bool isDragging = false;
    bool isTapSoFar = false;
    Ref<ElementBehaviourManager> currentTarget;
};

}  // namespace Kelmo::Junior
