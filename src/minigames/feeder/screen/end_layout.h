// The score of a round, and where to go from there.
#pragma once

#include "core/i18n/babel.h"
#include "minigames/feeder/round/score_channel.h"
#include "ui/buttons/kelmo_button_content.h"
#include "ui/widgets/navigation_header.h"

namespace Kelmo {

class MonsterFeederEndLayout : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const GameMode&, bool isRecord = false);

private:
    void OnDisabled() override;
    std::string TitleOf(const GameMode&) const;

    Ref<Babel> babel;
    Ref<MonsterFeederScoreChannel> scoreChannel;
    Ref<SkinModel> skinModel;
    Ref<NavigationHeader> navigationHeader;
    Ref<KelmoButtonContent> endButton, playAgainButton;
    Ref<Text> scoreTitleLabel, scoreLabel;
    Ref<Sequence> countUpTween;
};

}  // namespace Kelmo
