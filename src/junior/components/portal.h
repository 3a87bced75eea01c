// What doors and portals have besides leading somewhere: the data of their area, their picture, and their wings.
#pragma once

#include "junior/elements/element_behaviour_manager.h"

namespace Kelmo::Junior {

// A component that wants the `element` data of the area that its element is created for.
struct IApplyAreaContext {
    virtual void ApplyAreaContext(const PortalModel& areaModel) = 0;
};

// Copies them into the element's model, and gives a door the frame of its theme.
class PortalAreaContextApplier : public Component, public IApplyAreaContext {
    DESCRIBED
public:
    void ApplyAreaContext(const PortalModel& areaModel) override;
};

// Shows the server's picture of the world behind it.
class Portal : public JuniorComponent {
    DESCRIBED
    void OnStarted() override;
    void ShowView(const Ref<Sprite>&);
};

// The portal at the end of a world: it pops up, and its clouds part.
class DoorStateHandler : public JuniorComponent {
    DESCRIBED
    void OnCreated() override;
    void OnEnabled() override;
    void OpenDoorAnimation(const std::function<void()>& callback);

    Ref<Node> leftDoor, rightDoor;
    float leftClosed = 0, rightClosed = 0;
    Ref<Sequence> doorSequence;
};

// A door of the house swings open for whoever is about to go through it.
class DoorWings : public Component {
    DESCRIBED
    void OnCreated() override;
};

}  // namespace Kelmo::Junior
