#include "questions/speech/volume_circle.h"
#include "engine/scene/setting.h"
#include "engine/sound/microphone.h"
#include "questions/speech/speech_signals.h"

#include <numbers>
#include <numeric>

namespace Kelmo::App::Mission {

DESCRIBE(CircleMeshGenerator, extends<Graphic>(), property<&T::minRadius, &T::maxRadius>())
DESCRIBE(MicrophoneVolumeDetector,
    child<&T::circle>(),
    property<&T::sampleWindow, &T::minDecibels, &T::maxDecibels, &T::refValue>(),
    on<&T::StartDetecting>(SpeechToTextSignals::cmd_StartRecording),
    on<&T::StopDetecting>(SpeechToTextSignals::cmd_StoppedRecording),
    on<&T::ScaleCircle>(SpeechToTextSignals::anim_ScaleVolumeCircle))

// ---- the circle ----

void CircleMeshGenerator::Prepare() {
    initialRadius = maxRadius;
    minScaleFactor = minRadius / maxRadius;
    for (int corner = 0; corner <= CircleSegmentCount; ++corner) {
        const float angle = -2 * std::numbers::pi_v<float> * (corner % CircleSegmentCount) / CircleSegmentCount;
        baseVertices[corner + 1] = Vec2{std::cos(angle), std::sin(angle)} * initialRadius;
    }
    SetMeshScale(minScaleFactor);
}

Paint CircleMeshGenerator::Build(Mesh& mesh, float) {
    mesh.reserve(CircleIndexCount);
    for (int segment = 1; segment <= CircleSegmentCount; ++segment)
        for (const int corner : {0, segment, segment + 1})
            mesh.push_back({.position = baseVertices[corner] * meshScale, .color = color});
    return {};
}

void CircleMeshGenerator::ScaleCircle(float value) {
    if (std::abs(value - prevValue) < ScaleThreshold) return;
    prevValue = value;
    SmartLogger::GetLogger<CircleMeshGenerator>().Debug("value: {0}, minScaleFactor: {1}", value, minScaleFactor);
    if (shrinking) shrinking->Stop();
    shrinking = Start(ScaleMesh(std::max(value, minScaleFactor), minScaleFactor));
}

Routine CircleMeshGenerator::ScaleMesh(float initialScale, float targetScale) {
    constexpr int steps = 20;
    SmartLogger::GetLogger<CircleMeshGenerator>().Debug("Scale: initial {0}, target {1}, increment {2}", initialScale,
                                                        targetScale, 1.0f / steps);
    for (int step = 0; step < steps; ++step) {
        SetMeshScale(std::lerp(initialScale, targetScale, static_cast<float>(step) / steps));
        co_await NextFrame();
    }
}

// ---- the level ----

void MicrophoneVolumeDetector::StartDetecting() {
    StopDetecting();
    circle->node->SetActive(true);
    measuring = Start(Measure());
}

void MicrophoneVolumeDetector::StopDetecting() {
    circle->node->SetActive(false);
    if (measuring) measuring->Stop();
}

void MicrophoneVolumeDetector::ScaleCircle(float value) {
    if (circle->IsRunning()) circle->ScaleCircle(value);
}

Routine MicrophoneVolumeDetector::Measure() {
    while (true) {
        const float decibels = 20 * std::log10(GetRmsMicrophoneLevel() / refValue);
        const float value = (decibels - minDecibels) / (maxDecibels - minDecibels);
        bus->Publish(SpeechToTextSignals::anim_ScaleVolumeCircle, std::clamp(value, 0.0f, 1.0f));
        co_await Frames(FRAMES_TO_WAIT);
    }
}

float MicrophoneVolumeDetector::GetRmsMicrophoneLevel() const {
    const Microphone& microphone = node->stage.Shared<Microphone>();
    const long start = microphone.Position() - 2 * sampleWindow - 2;
    if (start < 0) return 0;
    std::vector<float> samples(sampleWindow);
    microphone.Read(samples, start);
    return std::sqrt(std::inner_product(samples.begin(), samples.end(), samples.begin(), 0.0f) / sampleWindow);
}

}  // namespace Kelmo::App::Mission
