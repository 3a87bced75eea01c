// Keeps fingers off the questions between an answer and the next question: a picture in front of them that catches
// touches, or lets them through.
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

    Ref<Graphic> blocker;
};

}  // namespace Kelmo::App::Mission
