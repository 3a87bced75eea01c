// Moves the runner's character with the arrow keys or by swipes, and fires the triggers that the animations of its
// onboarding listen to. A tap begins anew.
#pragma once

#include "core/engine.h"
#include "engine/animation/animator.h"

namespace Kelmo::TDD {

class ThreeWayQTestScript : public Component {
    DESCRIBED

public:
    // For the events of animations.
    void ResumeMainTimeline() { MainTimeline->SetEnabled(true); }
    void pauseforswipe(const std::string& whatTrigger);
    void QAction(const std::string& whatTrigger) { QActions->SetTrigger(whatTrigger); }
    void MoveTo(const std::string&) {}

private:
    struct Direction;

    void OnStarted() override;
    void OnUpdate(float) override;

    void FollowFinger();
    void WhenLifted(Vec2 way);
    void Go(const Direction&);
    Routine MoveOverSeconds(Ref<Node> object, float endX, float seconds);

    Ref<Animator> SwipeExample, QActions, MainTimeline;
    Ref<Node> kelmo;
    bool isMoving = false;
    float Movetime = 0.2f;
    float dragDistance = 0;  // in pixels; what is shorter is a tap
};

}  // namespace Kelmo::TDD
