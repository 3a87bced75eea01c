// A trophy at its largest: one to read about, and one to collect.
#pragma once

#include "core/builders/laizy_component.h"
#include "core/i18n/babel.h"
#include "home/trophies/trophy_models.h"
#include "navigation/screen_interfaces.h"
#include "ui/modals/generic_modal.h"
#include "ui/skins/segmentation.h"

namespace Kelmo {

// How rare a trophy is, in one of three looks.
class AchievementSignificanceBadge : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const std::string& skinCode, const std::string& text);

private:
    Ref<Node> commonHolder, rareHolder, veryRareHolder;
};

// One that has not been won, or whose coins have been collected.
class AchievementModal : public RouteScreen, public IScreenOverlay {
    DESCRIBED
public:
    void ApplyModel(const Ref<TrophyModel>&);
    void Animate();
    void SignificanceBadge(bool show);

private:
    Ref<Babel> babel;
    Ref<ISegmentationProvider> segmentation;
    std::vector<ColorSegment> segmentedKelmoColors;  // of a trophy that has not been won
    LaizyComponent significance;
    float headerHeightWithRarity = 592, headerHeightWithoutRarity = 592;
};

class AchievementsAchievedModal : public RouteScreen, public IScreenOverlay {
    DESCRIBED
public:
    void ApplyModel(const Ref<TrophyModel>&);
    void WhenCollectButtonClicked();
    void Animate();  // puts the pouch away

private:
    void AfterAwake() override;
    void OnEnabled() override;
    void OfferAgain();
    void ShowButtons(bool isCollected);

    Ref<Babel> babel;
    Ref<GenericModal> generic;
    Ref<Node> trophy;
    LaizyComponent trophyReward;
    float scaleTime = 0.5f, moveTime = 0.7f;

    Ref<TrophyModel> trophyModel;
    Vec2 trophyPosition;
    Vec3 trophyRotation;
};

}  // namespace Kelmo
