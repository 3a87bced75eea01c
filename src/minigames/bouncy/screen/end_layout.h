// The score of a game, what has been practised, and where to go from there.
#pragma once

#include "core/i18n/babel.h"
#include "minigames/bouncy/play/foreground_beat_animations.h"
#include "ui/buttons/kelmo_button_content.h"
#include "ui/widgets/navigation_header.h"

namespace Kelmo::BouncySums {

class BouncySumsEndLayout : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const BouncySumsChannel&, bool isRecord);
    void WhenClickedPlayAgain();
    void WhenClickedOtherTables();

private:
    void AfterAwake() override;
    void OnDisabled() override;
    void ShowScore(const BouncySumsChannel&, bool isRecord);
    void ShowButtons();

    Ref<Babel> babel;
    Ref<SkinModel> skinModel, highScoreSkinModel;
    Ref<ForegroundBeatAnimations> foregroundBeatAnimations;  // may be missing
    Ref<NavigationHeader> navigationHeader;
    Ref<Text> scoreTitleLabel, scoreLabel, tablesTitle, tablesLabel, tablesAnsweredTitle, tablesAnsweredLabel;
    Ref<KelmoButtonContent> playAgainButton, otherTablesButton;
    Ref<Sequence> countUpTween;
};

}  // namespace Kelmo::BouncySums
