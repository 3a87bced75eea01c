// The circle behind the record button, which pulses with the child's voice.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/graphic.h"

#include <array>

namespace Kelmo::App::Mission {

// Jumps to each level that it is told, and shrinks back.
class CircleMeshGenerator : public Graphic {
    DESCRIBED
public:
    static constexpr int CircleSegmentCount = 64;
    static constexpr int CircleVertexCount = CircleSegmentCount + 2;  // with the centre, and the first one again
    static constexpr int CircleIndexCount = CircleSegmentCount * 3;
    static constexpr float ScaleThreshold = 0.002f;

    void ScaleCircle(float value);  // from 0 to 1
    float Radius() const { return initialRadius * meshScale; }

private:
    void Prepare() override;
    void OnDisabled() override { SetMeshScale(minScaleFactor); }
    Paint Build(Mesh&, float scale) override;
    void SetMeshScale(float scale) { meshScale = scale; }
    Routine ScaleMesh(float initialScale, float targetScale);

    float minRadius = 200, maxRadius = 1200;
    float initialRadius = 0, minScaleFactor = 0;
    std::array<Vec2, CircleVertexCount> baseVertices;
    float meshScale = 0, prevValue = 0;
    Ref<RoutineJob> shrinking;
};

// Measures while the child is recorded, and shows the circle below it for that long.
class MicrophoneVolumeDetector : public BehaviourV2 {
    DESCRIBED
public:
    static constexpr int FRAMES_TO_WAIT = 10;

    void StartDetecting();
    void StopDetecting();

private:
    void OnEnabled() override { StopDetecting(); }
    void ScaleCircle(float value);
    Routine Measure();
    float GetRmsMicrophoneLevel() const;

    int sampleWindow = 1024;
    float minDecibels = -30, maxDecibels = 30;
    float refValue = 0.1f;  // the level of 0 dB
    Ref<CircleMeshGenerator> circle;
    Ref<RoutineJob> measuring;
};

}  // namespace Kelmo::App::Mission
