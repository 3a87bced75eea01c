// A decoration that spins.
#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace Kelmo::App::UI {

class Rotator : public Component {
    DESCRIBED
public:
    float Rotatespeed = 5;  // degrees a frame, against the clock

private:
    void OnUpdate(float) override;
};

}  // namespace Kelmo::App::UI
