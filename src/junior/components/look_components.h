// Small components that act on the ElementLook beside them.
#pragma once

#include "junior/elements/element_behaviour_manager.h"

namespace Kelmo::Junior {

// A gentle hover, from the height at which the picture is when it is switched on.
class FloatingAnimation : public Component {
    DESCRIBED
public:
    void PauseAnimation() { SetPaused(true); }
    void ResumeAnimation() { SetPaused(false); }

private:
    void OnEnabled() override;
    void SetPaused(bool);

    Ref<Sequence> floatingTween;
};

// Tells who has been left behind. That is nobody while the camera looks at a sign or over the whole island, and
// anybody's guess in a world without one: so nothing changes until it follows the child again.
class VisibilityTracker : public JuniorComponent {
    DESCRIBED
public:
    Event<> OnBecameInvisibleAction, OnBecameVisibleAction;

private:
    void OnLateUpdate(float) override;
    void OnDisabled() override { isVisible = false; }

    bool isVisible = false;
};

class ShelterSprite : public Component {
    DESCRIBED
public:
    void SetShelterState(bool isFull);
};

}  // namespace Kelmo::Junior
