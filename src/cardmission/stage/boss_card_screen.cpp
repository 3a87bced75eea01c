#include "cardmission/stage/boss_card_screen.h"
#include "cardmission/bosses/boss_view.h"
#include "core/audio/audio_signals.h"
#include "core/signals/card_mission_signals.h"
#include "engine/canvas/layout.h"
#include "engine/scene/setting.h"
#include "net/assets/cache_names.h"

namespace Kelmo::App::CardMission {

DESCRIBE(BossCardScreen,
    applies<&T::ApplyModel>(),
    inject<&T::babel, &T::bossManager, &T::imageSet>(),
    inject<&T::audioDownloader>(CacheNames::Navigation),
    child<&T::header>("Header"), child<&T::boss>(), child<&T::bossIcon>(), child<&T::bossPanel>(),
    child<&T::bossNameLabel>("BossLabel"), child<&T::bossDescriptionLabel>("BossDescriptionLabel"),
    child<&T::difficultyButtonContainer>(),
    child<&T::normalLabel>("NormalLabel"), child<&T::coinsCounterNormal>("CoinsCounterNormal"),
    child<&T::difficultLabel>("DifficultLabel"), child<&T::coinsCounterDifficult>("CoinsCounterDifficult"),
    child<&T::buttonContainer>(), child<&T::playBossButton>("PlayBossButton"),
    property<&T::secondaryButtonSkin, &T::skipBossButton, &T::skipBossButtonLabel>())

void BossCardScreen::AfterAwake() {
    bossManager->AddReference();
    difficultyButtonContainer->onIndexChange.Add(*this, [this](int index) { ChoosePlayMode(index); });
}

void BossCardScreen::OnDestroyed() {
    if (bossManager) bossManager->RemoveReference();
}

void BossCardScreen::ApplyModel(const Ref<BossCardModel>& card) {
    model = card;
    header->ApplyModel({.title = card->has_lost ? babel->GetText("You lost") : babel->GetText("Beat the boss!"),
                        .rightButtonType = HeaderModel::CLOSE,
                        .skin = secondaryButtonSkin});
    node->Find("Header")->Find("Title")->Get<Text>()->color = {};  // on the dark stage
    ShowPlayModes();

    bossManager->ApplySkeletonAsset(*boss, card->boss);
    ActThenIdle(*boss, card->has_lost ? EBossAnimation::Taunt : EBossAnimation::EntryDrop);
    bossNameLabel->text = card->title;
    bossDescriptionLabel->text = card->boss ? card->boss->description : "";
    bossPanel->SetActive(Speaks() || !card->can_skip);
    ShowPlayButton();
    ShowSkipButton();
}

void BossCardScreen::Refresh() {
    bus->Publish(AudioSignals::cmd_Music_BackToMenuMusic);
    if (model) model->can_skip = true;
}

// ---- Difficulties

void BossCardScreen::ShowPlayModes() {
    const std::vector<Ref<PlayMode>>& modes = model->play_modes;
    const auto show = [&](std::size_t index, Text& label, GenericCoinsCounter& counter) {
        if (index >= modes.size()) return;
        label.text = modes[index]->name;
        counter.ApplyModel(std::to_string(modes[index]->coins), secondaryButtonSkin->name);
    };
    show(0, *normalLabel, *coinsCounterNormal);
    show(1, *difficultLabel, *coinsCounterDifficult);
    difficultyButtonContainer->node->SetActive(modes.size() > 1);
    ChoosePlayMode(difficultyButtonContainer->SelectedIndex());
}

// Who skips the boss is promised half of these coins, so that action has to know the choice too.
void BossCardScreen::ChoosePlayMode(int index) {
    if (!model || index < 0 || index >= std::ssize(model->play_modes)) return;
    const PlayMode& mode = *model->play_modes[index];
    for (const Ref<ApiAction>& action : {model->start, model->skip_card})
        if (action) action->params["play_mode"] = mode.param;
    model->bonus_coins = mode.coins;

    for (int i = 0; const Ref<Text>& label : {normalLabel, difficultLabel}) {
        const Ref<BevelSkinner> tile = label->node->GetAbove<BevelSkinner>();
        tile->ApplyModel(i++ == index ? "kelmo_sr_ctb" : "kelmo_sr_ctc_white");
        label->color = tile->Skin()->button_text;
    }
}

// ---- Buttons

void BossCardScreen::ShowPlayButton() {
    const auto play = Make<ButtonModel>();
    play->SetCommand(CardMissionSignals::cmd_card_mission_boss_card_play, model);
    play->skin_code = SkinModel::SKIN_CTA_ORANGE;
    if (Speaks())
        play->image = (*imageSet)[ImagesEnum::Play];
    else
        play->text = model->can_skip ? babel->GetText("Try again!") : babel->GetText("Beat the boss!");
    playBossButton->ApplyModel(play);
}

void BossCardScreen::ShowSkipButton() {
    const Ref<TheButton> compact = skipBossButton.Get<TheButton>(model->can_skip && Speaks());
    const Ref<TheButton> labelled = skipBossButtonLabel.Get<TheButton>(model->can_skip && !Speaks());
    bossIcon->node->SetActive(bool(compact));
    buttonContainer->preferred.y = labelled ? 400 : 220;  // the compact one stands beside the other button
    if (!model->can_skip) return;

    const auto skip = Make<ButtonModel>();
    skip->SetCommand(CardMissionSignals::cmd_card_mission_boss_card_skip, model);
    skip->skin_code = SkinModel::SKIN_UX_GOLDEN_ALTERNATE;
    skip->parent_skin_code = SkinModel::SKIN_UX_GOLDEN;
    if (labelled) skip->text = babel->GetText("Skip the boss");
    (labelled ? labelled : compact)->ApplyModel(skip);
    if (labelled) return;

    audioDownloader->Prefetch(model->skip_audio_url, *node);  // which is heard when the key is tapped
    compact->node->SetOrder(0);
    bossIcon->node->SetParent(*compact->node->Find("picture"));
    bossManager->ApplySkeletonAsset(*bossIcon, model->boss);
}

}  // namespace Kelmo::App::CardMission
