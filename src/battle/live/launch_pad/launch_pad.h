// The way from the home to the lobby, with what goes on in the rooms.
#pragma once

#include "battle/live/launch_pad/launch_pad_manager.h"
#include "core/i18n/babel.h"
#include "engine/text/text.h"
#include "home/content/home_widgets.h"
#include "ui/buttons/kelmo_content.h"
#include "ui/images/content_image.h"

namespace Kelmo::App::LiveBattle {

class LaunchPadLiveBattle : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel_Extras(const Mission::LiveBattleWidgetModel&);
    void ApplyModelOnPlayerUpdate(const Ref<LaunchPadLiveBattleModelPlayerUpdate>&);
    void ApplyModelOnPlayerRewarded(const Ref<LaunchPadLiveBattleModelPlayerRewarded>&);
    void WhenClicked();

private:
    void AfterAwake() override;
    void OnEnabled() override;

    Ref<Babel> babel;

    Ref<Text> title, joinLabel, playersLabel, players, jackpotLabel, jackpot, winner;
    Ref<KelmoContent> winnerCoins;
    Ref<Picture> winnerAvatar;
    Ref<Node> updateBlock, rewardBlock;
    Ref<ContentImage> jackpotImage;

    std::string ownTitle;  // from the server
    Ref<Sequence> wait;
};

}  // namespace Kelmo::App::LiveBattle
