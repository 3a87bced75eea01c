// A trophy on its shelf: a shadow to guess at, one that calls to be collected, or one that is kept.
#pragma once

#include "core/behaviour_v2.h"
#include "core/builders/laizy_component.h"
#include "core/builders/screen_contracts.h"
#include "core/utilities/extensions.h"
#include "engine/animation/particle_system.h"
#include "engine/text/text.h"
#include "home/trophies/trophy_models.h"
#include "ui/images/content_image.h"
#include "ui/skins/segmentation.h"
#include "ui/skins/skin_model.h"

namespace Kelmo {

class TrophyReward : public BehaviourV2 {  // the pouch
    DESCRIBED
public:
    void ApplyModel(int coins) { rewardLabel->text = std::to_string(coins); }

private:
    Ref<Text> rewardLabel;
};

class TrophyItem : public BehaviourV2, public IVisibility {
    DESCRIBED
public:
    void ApplyModel(const Ref<TrophyModel>&, bool isNearest = false);
    void OnVisibleChange(bool) override;  // its picture is loaded only while it is in sight
    void UpdateContent();
    void WhenClicked();

private:
    void AfterAwake() override;
    void OnDisabled() override { SafeKill(promptTween); }
    void ShowFigure();
    void ShowProgress();
    void Prompt(Node& beams);

    Ref<ISegmentationProvider> segmentation;
    Ref<ContentImage> trophyContentImage;
    Ref<ParticleSystem> sparklesParticleSystem;
    Ref<Node> questionMark, almost;
    LaizyComponent rewardLaizy, beamsLaizy, progressBarLaizy;
    Ref<SkinModel> progressbar_skin, progressbar_skin_sr;

    Ref<TrophyModel> model;
    bool visible = false;
    Ref<Sequence> promptTween;
};

}  // namespace Kelmo
