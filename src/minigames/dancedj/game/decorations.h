// What moves in the booth by itself.
#pragma once

#include "core/engine.h"
#include "engine/scene/stage.h"

namespace Kelmo::App::DanceDJ {

// About its own upright axis, while it is told to.
class RotateObject : public Component {
    DESCRIBED
public:
    void SetActive() { isTurning = true; }
    void SetInactive() { isTurning = false; }

private:
    void OnUpdate(float seconds) override;
    void OnDisabled() override { SetInactive(); }

    float rotateSpeed = 3;  // seconds for one turn
    bool isTurning = false;
};

// The first child of its speaker is the lower box, the second the upper one.
class SpeakerMotion : public Component {
    DESCRIBED
    void OnEnabled() override;
};

class BeatAnimations : public Component {
    DESCRIBED
    void OnUpdate(float) override;

    float xIntensity = 0.06f, xSpeed = 12.57f, yIntensity = 0.08f, ySpeed = 12.57f;
};

}  // namespace Kelmo::App::DanceDJ
