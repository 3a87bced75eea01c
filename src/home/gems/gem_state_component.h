// One gem of the week, and the way to it: a bar when the child is on it or has gone it, dots when it still lies ahead.
#pragma once

#include "core/utilities/kelmo_colors.h"
#include "engine/animation/particle_system.h"
#include "engine/sound/audio_clips.h"
#include "home/gems/gem_section_model.h"
#include "ui/images/image_reference.h"
#include "ui/widgets/progress_bar.h"

namespace Kelmo::App::Mission {

struct GemStateComponentModel : GemSectionModel {
    int index = 0;  // of this gem

    bool IsWon() const { return index < gemIndex || (index == gemIndex && IsFull()); }
};

class GemStateComponent : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const GemStateComponentModel&);
    void AnimateProgressBar();

private:
    void ShowGem(bool isWon);
    void PlayGemAnimation();
    void Play(const Ref<AudioClip>&);

    Ref<KelmoColors> colors;
    Ref<TheProgressBar> theProgressBar;
    Ref<Node> dots;
    Ref<Picture> gemBackgroundImage, fillImage;  // the second one sweeps over the first when the gem is won
    Ref<ImageReference> imageReference;          // of the gem
    Ref<ParticleSystem> particles;
    Ref<AudioClip> barFillsUpSound, gemPlingSound;

    GemStateComponentModel model;
};

}  // namespace Kelmo::App::Mission
