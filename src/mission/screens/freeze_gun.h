// Keeps fingers off the questions between an answer and the next question: a picture in front of them that catches
// touches, or lets them through.
//
// Who taps twice means what was there at first: an arrow, a message box, a game. So where a finger has just tapped
// something else, it does not touch for a moment the question that has come up there.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/graphic.h"

namespace Kelmo::App::Mission {

class FreezeGun : public BehaviourV2 {
    DESCRIBED
public:
    void Freeze() { blocker->catchesTouches = true; }
    void Unfreeze() { blocker->catchesTouches = false; }
    void SetColor(const Color& color) { blocker->color = color; }

private:
    void AfterAwake() override;
    void OnUpdate(float) override;
    bool IsOnQuestion(const Ref<Node>& touched) const;
    void IgnoreSecondTap();

    Ref<Graphic> blocker;
    Ref<Node> secondTap;  // catches it
    Vec2 tappedAt;
    double secondsLeft = 0;
};

}  // namespace Kelmo::App::Mission
