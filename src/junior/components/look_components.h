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

// What a world without a camera shows is anybody's guess, so nothing changes until that is back.
class VisibilityTracker : public Component {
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
