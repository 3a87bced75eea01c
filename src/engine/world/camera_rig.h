// Several places for one camera. The director beside a WorldCamera gives it the place, rotation and field of view of
// the world's virtual camera with the highest priority, and blends over when that becomes another one.
//
//     eye:
//         WorldCamera
//         CameraDirector blendSeconds=1.5
//     walking: rotation=35,0,0
//         VirtualCamera priority=1 fieldOfView=30 follow=hero
//         PositionComposer cameraDistance=24 damping=0.4
#pragma once

#include "engine/scene/node.h"

namespace Engine {

class VirtualCamera : public Component {
    DESCRIBED
public:
    int priority = 0;  // among equals, the one that was switched on last wins
    float fieldOfView = 60;
    Ref<Node> follow;

private:
    friend class CameraDirector;

    void OnEnabled() override;
    void OnDisabled() override;
    void Move(float seconds);
};

// Beside a virtual camera: keeps what that follows in the middle of the picture, without turning.
class PositionComposer : public Component {
    DESCRIBED
public:
    float cameraDistance = 10;
    Vec3 targetOffset;  // in the world
    Vec3 damping;       // about so many seconds it trails, along its own three axes

    Vec3 Place(const Node& target, float seconds);
    void Snap() { isPlaced = false; }  // the next place is taken at once

private:
    void OnEnabled() override { Snap(); }

    Vec3 place, velocity;
    bool isPlaced = false;
};

// For components beside a virtual camera that have the last word on its place, after the composer.
struct CameraExtension {
    virtual void AfterBody(Vec3& place) = 0;
};

class CameraDirector : public Component {
    DESCRIBED
public:
    float blendSeconds = 1;
    Ease blendEase = ease::InOutSine;

    const Ref<VirtualCamera>& Live() const { return live; }
    bool IsBlending() const { return blended < blendSeconds; }
    void Cut();  // to the camera that is due, at once

private:
    struct Shot {
        Vec3 place;
        Quaternion rotation;
        float fieldOfView = 0;
    };

    void OnEnabled() override { live = nullptr; }
    void OnLateUpdate(float seconds) override;

    Ref<VirtualCamera> live;
    Shot before;  // where the blend began
    float blended = INFINITY;
};

}  // namespace Engine
