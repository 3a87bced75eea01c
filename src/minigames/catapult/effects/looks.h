// Small tricks with meshes, particles, cameras and time.
#pragma once

#include "core/engine.h"
#include "engine/scene/stage.h"
#include "engine/world/mesh_renderer.h"

namespace Kelmo::Catapult::Effects {

// Rolls up to four things to and fro.
class Wiggler : public Component {
    DESCRIBED
    void OnUpdate(float seconds) override;

    Ref<Node> wiggle1, wiggle2, wiggle3, wiggle4;
    float frequency = 10, amplitude = 1;
    float time = 0;
};

// Slides the picture of its node's mesh sideways.
class TextureScroller : public Component {
    DESCRIBED
    void OnStarted() override { savedTime = node->stage.clock.game; }
    void OnPhysicsStep(float) override;

    float speed = 0;
    double savedTime = 0;
};

// Lets the particles here and below begin as if they had been running for so many seconds.
class Randomparticleseed : public Component {
    DESCRIBED
    void OnStarted() override;

    int randomSeed = 0;
};

// Until the game is closed.
class SlowDown : public Component {
    DESCRIBED
    void OnStarted() override { node->stage.clock.scale = Slowscale; }

    float Slowscale = 1;
};

// Gives its node's MeshRenderer the triangles that its lists hold.
class Pointer : public Component {
    DESCRIBED
public:
    std::vector<Vec3> newVertices;
    std::vector<Vec2> newUV;
    std::vector<std::uint32_t> newTriangles;

private:
    void OnStarted() override;
    void OnUpdate(float) override;
};

// Lets the camera beside it look through this window in its near plane.
class OffProjection : public Component {
    DESCRIBED
public:
    static Projection PerspectiveOffCenter(float left, float right, float bottom, float top, float near, float far) {
        return Projection::OffCentre({{left, bottom}, {right, top}}, near, far);
    }

private:
    void OnLateUpdate(float) override;

    float left = -0.2f, right = 0.2f, top = 0.2f, bottom = -0.2f;
};

// Takes one picture with the camera beside it, at half the size of the screen.
class ParticleCamera : public Component {
    DESCRIBED
    void OnCreated() override;
    void OnLateUpdate(float) override;
};

}  // namespace Kelmo::Catapult::Effects
