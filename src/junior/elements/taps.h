// The way of a tap: from an element or the ground to the TapController, where the main character hears of it.
#pragma once

#include "junior/common/utilities.h"
#include "junior/elements/element_behaviour_manager.h"

namespace Kelmo::Junior {

class TapController : public Service {
public:
    using Service::Service;

    void TriggerTap(const Ref<IInteractableTarget>& target) { OnTap(target); }
    void TriggerPositionTap(Vec3 worldPosition) { OnPositionTap(worldPosition); }

    Event<const Ref<IInteractableTarget>&> OnTap;
    Event<Vec3> OnPositionTap;
};

// A small finger slips while it taps: only what goes farther is a drag.
bool IsSlip(const Pointer&);

// What a tap on an element does: only the handler on top of its stack runs, and stays there.
//
//     taps.PushTapHandler<&FollowBehaviour::CancelBehaviourOnTap>(*this);
class ElementTapHandler : public Component, public PressHandler {
    DESCRIBED
public:
    template <auto method, class Owner>
    void PushTapHandler(Owner& owner) {
        tapHandlers.push_back({Ref<RefTarget>(owner), memberName<method>, [&owner] { (owner.*method)(); }});
    }
    template <auto method>
    void RemoveTapHandler(const RefTarget& owner) {  // the topmost of that method and owner
        Remove(owner, memberName<method>);
    }

    void Tap();

private:
    struct Handler {
        Weak<RefTarget> owner;
        std::string_view method;
        std::function<void()> call;
    };

    void OnPointerDown(Pointer& pointer) override { LeaveToFirstFinger(pointer, *node); }
    void OnPointerUp(Pointer&) override;
    void Remove(const RefTarget& owner, std::string_view method);

    std::vector<Handler> tapHandlers;
};

// At the bottom of that stack: sends the main character to the element.
class ElementTapRouter : public JuniorComponent {
    DESCRIBED
    void OnEnabled() override;
    void OnDisabled() override;
    void HandleTap();
};

// Beside a GroundCollider.
class GroundTapHandler : public JuniorComponent, public PressHandler {
    DESCRIBED
    void OnPointerUp(Pointer&) override;

    LayerMask groundLayer = LayerMask::Of({"Ground"});
};

}  // namespace Kelmo::Junior
