// What turns by itself in and behind the shaft, and what keeps the camera before it.
#pragma once

#include "core/engine.h"
#include "engine/world/camera_rig.h"

namespace Kelmo::App::Climber {

// The player knows a coin by this.
class CoinController : public Component {
    DESCRIBED
    void OnUpdate(float seconds) override { face->rotation.y += 100 * seconds; }

    Ref<Node> face;
};

// A planet that is left far below comes again from above.
class PlanetRotator : public Component {
    DESCRIBED
    void OnStarted() override;
    void OnUpdate(float seconds) override;

    Ref<Node> eye;
    Vec3 axis;
    float speed = 0;
};

// Beside the virtual camera, which then follows only up and down.
class StaysBeforeShaft : public Component, public CameraExtension {
    DESCRIBED
    void AfterBody(Vec3& place) override { place.x = x; }

    float x = 0;
};

}  // namespace Kelmo::App::Climber
