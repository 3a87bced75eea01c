// The child drags an element about. Let go over another one, food, hats and the like are handed to that.
#pragma once

#include "engine/scene/pointer.h"
#include "junior/elements/element_behaviour.h"

namespace Kelmo::Junior {

class DragBehaviour : public ElementBehaviour, public DragHandler {
    DESCRIBED
public:
    DragBehaviour() : ElementBehaviour(EBehaviourId::UserDrag, EBehaviourType::Reflex, 1) {}

    Event<> OnStartDrag, OnStopDrag;

private:
    void OnDisabled() override;
    void OnBeginDrag(Pointer&) override;
    void OnDrag(Pointer&) override;
    void OnEndDrag(Pointer&) override;
    void StartBehaviour() override;
    void OnBehaviourStopped() override;

    void PickUp(const Pointer&);
    std::optional<Vec3> TryGetWorldPositionOnDynamicPlane(const Pointer&) const;
    bool ShouldTryToTriggerNearbyElement() const;
    static bool ManagerHasRightAttribute(const ElementBehaviourManager&);
    int AppetiteOf(const ElementBehaviourManager& other) const;  // for this element
    bool TryTriggerNearbyGrabber(const Ray& sight);              // whether there is somebody who may want it
    Ray LineOfSight() const;
    void DropDown();

    Plane dynamicDragPlane;  // on which the finger moves
    Vec3 offset;             // from there to the element
    Vec3 pickedUpAt;
    bool isDragging = false;
    bool isTapSoFar = false;
};

}  // namespace Kelmo::Junior
