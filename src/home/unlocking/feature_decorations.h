// What lies on the button of a feature: a lock with the level that opens it, or bubbles and the word "new". Their
// templates are feature_locked_item and feature_new_item.
#pragma once

#include "core/behaviour_v2.h"
#include "core/i18n/babel.h"
#include "engine/animation/particle_system.h"
#include "engine/text/text.h"
#include "ui/skins/segmentation.h"
#include "ui/skins/skin_model.h"

namespace Kelmo::App::FeatureUnlocking {

class FeatureLockedItem : public BehaviourV2 {
    DESCRIBED
public:
    using SkinRef = const Ref<SkinModel>&;  // may be null

    void ApplyFeatureLocked(int unlockLevel, SkinRef graphicSkin, SkinRef textSkin, SegmentsEnum, Vec3 rotation,
                            bool shouldAdjustTransform);
    void ApplySplashBattleLock(int level, SkinRef graphicSkin, SkinRef textSkin) {
        ApplyFeatureLocked(level, graphicSkin, textSkin, SegmentsEnum::not_loaded, {}, false);
    }
    void ApplyLiveBattleLock(int level, SkinRef graphicSkin, SkinRef textSkin) {
        ApplySplashBattleLock(level, graphicSkin, textSkin);
    }
    void ApplyNavigationTabLock(int level, SkinRef graphicSkin, SegmentsEnum segment, Vec3 rotation) {
        ApplyFeatureLocked(level, graphicSkin, nullptr, segment, rotation, false);
    }

private:
    Ref<Text> levelLabel;
    Ref<Text> buttonText;  // there may be none
};

class FeatureNewItem : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyFeatureNewModel(SegmentsEnum, Vec3 rotation = {});
    void ApplyNewChildFeatureModel(SegmentsEnum);  // without the word

private:
    void ApplyModel(const std::string& word, SegmentsEnum, Vec3 rotation);
    void OnResized() override { SizeBubbles(); }
    void SizeBubbles();

    Ref<Babel> babel;
    Ref<Node> badge;
    Ref<ParticleSystem> bubbles;
    float minEmissionRate = 4, maxEmissionRate = 28, maxDiagonalReference = 1400;
};

}  // namespace Kelmo::App::FeatureUnlocking
