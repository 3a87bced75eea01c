// Before a battle: the boss on its stage, the choice of a difficulty, and after a loss a way around it.
#pragma once

#include "cardmission/bosses/boss_manager.h"
#include "cardmission/models/card_models.h"
#include "core/i18n/babel.h"
#include "home/avatar_tile/generic_coins_counter.h"
#include "navigation/screen_interfaces.h"
#include "ui/buttons/kelmo_button_content.h"
#include "ui/buttons/the_button.h"
#include "ui/buttons/toggle_groups.h"
#include "ui/widgets/header.h"

namespace Kelmo::App::CardMission {

class BossCardScreen : public RouteScreen, public IRefresh {
    DESCRIBED
public:
    void ApplyModel(const Ref<BossCardModel>&);
    void Refresh() override;  // back from a battle

private:
    void AfterAwake() override;
    void OnDestroyed() override;

    bool Speaks() const { return !model->audio_url.empty(); }  // for children who do not read yet
    void ShowPlayModes();
    void ChoosePlayMode(int index);
    void ShowPlayButton();
    void ShowSkipButton();

    Ref<Babel> babel;
    Ref<IBossManager> bossManager;
    Ref<IAudioDownloader> audioDownloader;
    Ref<IImageSetManager> imageSet;
    Ref<SkinModel> secondaryButtonSkin;
    Ref<Header> header;
    Ref<SkeletonGraphic> boss, bossIcon;
    Ref<Node> bossPanel;  // its name and description
    Ref<Text> bossNameLabel, bossDescriptionLabel;
    Ref<BevelToggleGroup> difficultyButtonContainer;
    Ref<Text> normalLabel, difficultLabel;
    Ref<GenericCoinsCounter> coinsCounterNormal, coinsCounterDifficult;
    Ref<Node> buttonContainer;
    Ref<KelmoButtonContent> playBossButton;
    LaizyComponent skipBossButton, skipBossButtonLabel;  // with the boss's picture, or with words

    Ref<BossCardModel> model;
};

}  // namespace Kelmo::App::CardMission
