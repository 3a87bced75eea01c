// Moves the mouth, which is the node of that name here or below, to the line that is being spoken: wide and flat in
// silence, narrow and tall at a loud sound.
#pragma once

#include "junior/audio/audio_controller.h"

namespace Kelmo::Junior {

class MivoMouthMover : public JuniorComponent {
    DESCRIBED
    void OnEnabled() override;
    void OnDisabled() override;

    void Follow(const Ref<AudioSource>&);
    Routine Speak(Ref<AudioSource>, Samples);
    float LevelAt(const Samples&, float seconds) const;
    void Rest();

    float sensitivity = 50;
    float squashAmount = 0.3f;
    float smoothing = 12;
    int sampleSize = 1024;

    Ref<Node> mouth;  // while it moves
    Vec3 baseScale;
    Ref<RoutineJob> mouthTween;
};

}  // namespace Kelmo::Junior
