// The camera that goes down to the sleeves and up to the show, and the walls round its view that a record bounces off.
#pragma once

#include "core/engine.h"
#include "engine/physics/colliders.h"
#include "engine/world/world_camera.h"

namespace Kelmo::App::DanceDJ {

// Beside the camera.
class FrustrumInfo : public Component {
    DESCRIBED
public:
    Rect CalculatePositions(float z) const;  // what it sees at that depth
};

// Its children are the walls: left, right, top and bottom.
class BounceBoundingController : public Component {
    DESCRIBED
public:
    void CalculatePositions();
    void EnableAllBounds();
    void DisableAllBounds();

private:
    void OnStarted() override { CalculatePositions(); }

    Ref<FrustrumInfo> frustrumInfo;
};

class CameraMoveController : public Component {
    DESCRIBED
public:
    void StartMoveCameraDownwards(std::size_t answers);
    void MoveCameraUpwards();
    void BounceCamera(Vec3 orientation);

private:
    void OnEnabled() override;
    void OnLateUpdate(float seconds) override;
    float Depth() const;

    float startIntensity = 0.08f, bounceFrequency = 45, intensityReduction = 0.3f;
    Vec3 startPosition, twoAnswerDestination, threeAnswerDestination, fourAnswerDestination;
    float leastWidth = 0;  // of what it sees of the sleeves; on a narrower screen it stands further back
    Ref<BounceBoundingController> boundingController;

    Vec3 prebouncePos;  // where it would be without bouncing
    Vec3 currBounceOrientation;
    float currentIntensity = 0;
    Ref<Sequence> startSequence;
};

// On each wall.
class BoundingEdge : public Component, public ContactHandler {
    DESCRIBED
    void OnContactBegin(const Contact&) override;

    Vec3 bounceOrientation;
};

}  // namespace Kelmo::App::DanceDJ
