// After a battle that was won: the boss sulks, while the mission and then its coins are shown.
#pragma once

#include "cardmission/bosses/boss_manager.h"
#include "cardmission/models/card_mission_model.h"
#include "core/builders/screen_contracts.h"
#include "core/i18n/babel.h"
#include "mission/counters/endscreen_pieces.h"
#include "navigation/screen_interfaces.h"
#include "ui/buttons/command_buttons.h"
#include "ui/buttons/the_button.h"

namespace Kelmo::App::CardMission {

class BossVictoryScreen : public RouteScreen, public IWorkflowScreen, public IScreenBack {
    DESCRIBED
public:
    static constexpr Command<> cmd_Skip{"cmd://boss-victory-screen/skip"};

    void ApplyModel(const Ref<BossVictoryModel>&);
    void DisableAllScreen();
    void CloudVinkDone();
    void CoinsScreensDone();

    // Below lies the start of the battle, to which no way leads back.
    void WhenBack() override {}
    bool IsBackDisabled() const override { return true; }

private:
    void AfterAwake() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    Ref<Babel> babel;
    Ref<IBossManager> bossManager;
    Ref<IImageSetManager> imageSet;
    Ref<SkeletonGraphic> boss;
    Ref<Text> title;
    Ref<MissionEndscreenCloudVinkManager> vinkScreen;
    Ref<MissionEndscreenCoinsManager> coinsScreen;
    Ref<Node> endScreen, confetti;
    Ref<LabelIconButton> skipButton;
    Ref<TheButton> continueButton;
    Ref<CommandButton> backButton;

    Ref<BossVictoryModel> model;
};

}  // namespace Kelmo::App::CardMission
