// One gem of the week, and the way to it: a bar when the child is on it or has gone it, dots when it still lies ahead.
#pragma once

#include "core/utilities/kelmo_colors.h"
#include "engine/animation/particle_system.h"
#include "engine/sound/audio_clips.h"
#include "ui/images/image_reference.h"
#include "ui/widgets/progress_bar.h"

namespace Kelmo::App::Mission {

namespace GemSectionSignals {
inline constexpr std::string_view cmd_InvokePostAnimation = "cmd://gemsection/invoke_post_animation";  // a gem is full
inline constexpr std::string_view cmd_FinishAnimation = "cmd://gemsection/finish_animation";
}  // namespace GemSectionSignals

struct GemSectionModel {
    static constexpr int lastOfWeek = 2;

    float startPercentage = 0, endPercentage = 0;  // of the gem that is being earned, before and after the mission
    int gemIndex = 0;                              // which one that is
    int days_left_to_earn_new_gems = 0;
    bool isTooltip = false;  // without calendar and message

    bool IsFull() const { return startPercentage >= 1; }
    bool WaitsForNewWeek() const { return IsFull() && gemIndex == lastOfWeek && days_left_to_earn_new_gems > 0; }
};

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
