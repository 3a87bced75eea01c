// The buttons by which the mission goes on, and the chest that one of them opens.
#include "core/audio/audio_signals.h"
#include "core/signals/game_signals.h"
#include "core/signals/mission_signals.h"
#include "mission/views/did_you_know.h"
#include "ui/buttons/button_for.h"

namespace Kelmo::App::Mission {

void DidYouKnow::ShowButtons() {
    const bool offersMiniGame = !model->opensChest && model->canPlayMiniGame && model->isCorrectAnswer;
    chestReward->node->SetActive(false);
    secondaryButton->node->SetActive(offersMiniGame);
    if (model->opensChest) return ShowRewardButton();
    const char* const goOn = model->isLastQuestion ? "Done!" : "Next";
    if (!offersMiniGame) return ShowNextButton(*ctaButton, goOn, MissionSignals::cmd_did_you_know_next);
    ShowMiniGameButton();
    ShowNextButton(*secondaryButton, "", GameSignals::cmd_minigame_skip_click);
}

void DidYouKnow::ShowRewardButton() {
    nextButton = nullptr;
    ShowMainButton("Collect reward!", ImagesEnum::RewardChestRegular, MissionSignals::cmd_mission_reward_show);
}

void DidYouKnow::ShowMiniGameButton() {
    if (model->miniGameType == MiniGameType::Climber)
        ShowMainButton("Climb!", ImagesEnum::Climber, GameSignals::cmd_climber_app_play);
    else
        ShowMainButton("Run!", ImagesEnum::Runner, GameSignals::cmd_lane_chooser_play);
}

void DidYouKnow::ShowMainButton(const char* text, ImagesEnum image, const Command<>& command) {
    const auto button = ButtonFor(babel->GetText(text), command);
    button->imageEnum = image;
    button->iconPosition = EIconPosition::Left;
    button->skin_code = SkinModel::SKIN_CTA_ORANGE;
    ctaButton->SetIsIconRight(false);
    ctaButton->ApplyModel(button);
    ctaButton->node->Get<KelmoButton>()->SetInteractable(true);
}

void DidYouKnow::ShowNextButton(KelmoButtonContent& button, const char* text, const Command<>& command) {
    const auto next = ButtonFor(babel->GetText(text), command);
    next->imageEnum = ImagesEnum::ArrowRight;
    next->skin_code = &button == ctaButton.Get() ? SkinModel::SKIN_CTA_ORANGE : SkinModel::SKIN_CTA_SECONDARY;
    button.SetIsIconRight(true);
    button.ApplyModel(next);
    button.node->Get<KelmoButton>()->SetInteractable(isNextQuestionReady);
    nextButton = Ref<KelmoButtonContent>(button);
}

void DidYouKnow::EnableButton() {
    isNextQuestionReady = true;
    if (nextButton) nextButton->node->Get<KelmoButton>()->SetInteractable(true);
}

// ---- The chest

// It opens in place of the question. After coins the mission goes on by itself; whether to play a game is asked.
void DidYouKnow::OpenChest() {
    constexpr float timeForCoins = 4, timeForGame = 2.5f;
    if (chestReward->node->IsSwitchedOn()) return;  // a second tap
    bus->Publish(MissionSignals::cmd_mission_playlist_deactivecurrentscreen);
    bus->Publish(AudioSignals::cmd_Clip_Stop);
    bus->Publish(MissionSignals::cmd_chest_reward_header_removeicon);
    const Ref<ChestRewardModel>& chest = quizSessionManager->ChestReward;
    const bool isGame = chest && chest->IsMinigame();
    HideDidYouKnow(Hides::Panels);
    showHideAnimation->Wait(isGame ? timeForGame : timeForCoins).Call([this, isGame] {
        isGame ? OfferGame() : LeaveChest();
    });
    chestReward->node->SetActive(true);
    chestReward->StartRewardAnimation();
}

// While another screen covers the mission, nobody would hear it.
void DidYouKnow::LeaveChest() {
    leadsOnWhenSeen = !node->IsActive();
    if (!leadsOnWhenSeen) bus->DelayedPublish(GameSignals::cmd_minigame_skip_click);
}

void DidYouKnow::OfferGame() {
    if (quizSessionManager->ChestReward->runner)
        ShowMainButton("Run!", ImagesEnum::Runner, MissionSignals::cmd_chest_reward_runner);
    else
        ShowMainButton("Climb!", ImagesEnum::Climber, MissionSignals::cmd_chest_reward_climber);
    isNextQuestionReady = true;
    secondaryButton->node->SetActive(true);
    ShowNextButton(*secondaryButton, "Done!", GameSignals::cmd_minigame_skip_click);
    panelWithContent->SetActive(false);
    currentAudioButton = nullptr;
    PutButtonsBesideChest();
    if (panelWithButtons->Parent() != panels.Get()) PullUpButtons();  // the card has come with room for them
    ShowDidYouKnow();
}

void DidYouKnow::PutButtonsBesideChest() {
    const Ref<Node> card = chestReward->RoomForButtons();
    PutButtonsOn(card ? *card : *panels, false);
    ShareCard();
}

// The ground hides the question; beside a chest there is none.
void DidYouKnow::PutButtonsOn(Node& place, bool hasGround) {
    if (panelWithButtons->Parent() != &place) panelWithButtons->SetParent(place);
    panelWithButtons->Find("ground")->SetActive(hasGround);
}

void DidYouKnow::PlayGame(const Command<>& command) {
    chestReward->EndRewardAnimation();
    bus->Publish(command);
}

}  // namespace Kelmo::App::Mission
