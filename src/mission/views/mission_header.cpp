#include "mission/views/mission_header.h"
#include "core/signals/game_signals.h"
#include "core/signals/mission_signals.h"
#include "core/wide_screen.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "home/content/guided_demo_models.h"
#include "navigation/screen_stack_signals.h"
#include "net/storage/player_pref_manager.h"
#include "ui/buttons/button_for.h"
#include "ui/buttons/command_buttons.h"
#include "ui/modals/exit_quiz_modal_model.h"

namespace Kelmo::App::Mission {

DESCRIBE(MissionHeader,
    inject<&T::quizSessionManager, &T::dataManager, &T::metricManager, &T::preferences, &T::babel, &T::skinData>(),
    child<&T::closeButton>(),
    child<&T::pauseButton>(),
    child<&T::progress>(),
    child<&T::track>(),
    child<&T::progressBar>(),
    child<&T::coinHolder>(),
    child<&T::coinAmount>("label"),
    child<&T::chestRewardReference>("chest"),
    child<&T::runnerTeaser>(),
    child<&T::lowerTab>(),
    property<&T::showsSession>(),
    on<&T::ApplyModel>(MissionSignals::cmd_mission_progress_updated),
    on<&T::ApplyModel_Coins>(MissionSignals::cmd_mission_progress_coins_updated),
    on<&T::NavigationScreenstackClose>(MissionSignals::cmd_navigation_screenstack_close),
    on<&T::CloseNavigation>("cmd://mission-header/close"),
    on<&T::Show>(MissionSignals::cmd_mission_header_show),
    on<&T::Hide>(MissionSignals::cmd_mission_header_hide),
    on<&T::SetQuizRewardChestType>(MissionSignals::cmd_chest_reward_header_type),
    on<&T::SetQuizRewardValues>(MissionSignals::cmd_chest_reward_header_visibility),
    on<&T::RemoveChestRewardIcon>(MissionSignals::cmd_chest_reward_header_removeicon),
    on<&T::EnableLowerTab>(ClimberSignals::cmd_Play),
    on<&T::DisableLowerTab>(ClimberSignals::cmd_Close),
    on<&T::SetShadowingStatus>(GameSignals::cmd_mission_header_minigame_show))

void MissionHeader::OnEnabled() {
    Hide();
    previousState = nullptr;
    coinAmount->text = "0";
    progressBar->UpdateProgress(0);
    SetQuizRewardValues(false);
    runnerTeaser->SetActive(false);
    const bool wasCovered =
        showsSession && quizSessionManager->shownQuestion && !quizSessionManager->session->ended;
    if (!wasCovered) return;
    SetQuizRewardValues(quizSessionManager->HasReward());
    ApplyModel(quizSessionManager->progressState);
}

void MissionHeader::OnDisabled() {
    Hide();
    SafeKill(loadAnimation, true);
    SafeKill(removeChestRewardIconAnimation, true);
}

// ---- Progress

void MissionHeader::ApplySkin(const std::string& skinCode) {
    const Ref<SkinModel> skin = skinData->NameToSkin(skinCode);
    progressBar->ApplySkin(skin, {});
    lowerTab->ApplySkin(*skin);
}

void MissionHeader::ApplyModel(const Ref<MissionProgressState>& state) {
    const bool isNewMission = previousState != state, isFirst = !std::exchange(previousState, state);
    if (isNewMission && quizSessionManager->CurrentQuiz) ApplySkin(quizSessionManager->CurrentQuiz->skin_code);
    progressBar->UpdateProgress(state->session->percent_completed_ratio);
    coinHolder->SetActive(state->IsFeedbackEnabled());
    ApplyModel_Coins(state);
    if (isFirst) Appear();
}

// One after the other: the buttons, the bar, the coins.
void MissionHeader::Appear() {
    Show();
    for (const Ref<Node>& hidden : {closeButton, pauseButton, coinHolder}) hidden->scale = {0, 0, 1};
    progress->scale = {0, 1, 1};
    loadAnimation = Animate()
        .Wait(0.5f)
        .Append(To<&Node::scale>(*closeButton, {1, 1, 1}, 0.2f, ease::OutBack))
        .Join(To<&Node::scale>(*pauseButton, {1, 1, 1}, 0.2f, ease::OutBack))
        .Call([this] { progress->scale.x = 0.4f; })
        .Append(To<&Node::scale>(*progress, {1, 1, 1}, 0.15f, ease::OutQuart))
        .Append(To<&Node::scale>(*coinHolder, {1, 1, 1}, 0.2f, ease::OutBack));
}

// ---- The way out

void MissionHeader::NavigationScreenstackClose() {
    const QuizSessionManager& played = *quizSessionManager;
    const bool isAtStake = showsSession && played.IsAtStake();
    if (isAtStake && IsGuidedDemo()) return AskInGuidedDemo();
    if (isAtStake && played.quiz_exit_modal)
        return ExitQuizModalModel::Ask(*this, bus, *dataManager, played.quiz_exit_modal->href, played.game_session_id);
    LeaveMission();
}

bool MissionHeader::IsGuidedDemo() const {
    return preferences->Has(PlayerPrefManager::KEY_GUIDED_DEMO_ENABLED) &&
           !preferences->Has(PlayerPrefManager::KEY_GUIDED_DEMO);
}

void MissionHeader::AskInGuidedDemo() {
    metricManager->LogEvent({{"event_name", "guided-demo-event-open-skip-quiz-modal"}});
    const auto question = Make<GenericModalModel>();
    question->content = babel->GetText("Are you sure you want to leave the demo quiz?");
    question->imageEnum = ImagesEnum::CoachExplorer;
    question->buttons = {ButtonFor(babel->GetText("Finish demo quiz"), SignalsGuidedDemo::cmd_FinishQuiz),
                         ButtonFor(babel->GetText("Explore Kelmo"), SignalsGuidedDemo::cmd_ExploreKelmo)};
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, question->AsRoute("skip_quiz_modal"));
}

void MissionHeader::LeaveMission() {
    bus->Publish(MissionSignals::cmd_navigation_close);
    bus->Publish(ScreenStackSignals::cmd_Back);
}

void MissionHeader::CloseNavigation() {
    if (!previousState) bus->Publish(MissionSignals::cmd_navigation_close);
}

// ---- The chest

void MissionHeader::SetQuizRewardChestType(bool isFancy) {
    chestRewardReference->SetImage(isFancy ? ImagesEnum::RewardChestFancy : ImagesEnum::RewardChestRegular);
}

// It stands at the end of the bar, which makes room for it.
void MissionHeader::SetQuizRewardValues(bool isThere) {
    const float roomForChest = WideScreen::IsTablet(*node) ? 115 : 70;
    SafeKill(removeChestRewardIconAnimation, true);
    chestRewardReference->node->SetActive(isThere);
    track->SetOffsets({track->Offsets().min, {isThere ? -roomForChest : 0, 0}});
}

void MissionHeader::RemoveChestRewardIcon() {
    track->SetOffsets({track->Offsets().min, {}});
    Node& icon = *chestRewardReference->node;
    removeChestRewardIconAnimation = Animate()
        .Append(To<&Node::scale>(icon, {1.1f, 1.1f, 1}, 0.3f, ease::InCubic))
        .Append(To<&Node::scale>(icon, {0, 0, 1}, 0.3f, ease::OutCubic))
        .Call([this] {
            chestRewardReference->node->SetActive(false);
            chestRewardReference->node->scale = {1, 1, 1};
        });
}

// ---- Games

void MissionHeader::EnableLowerTab() {
    ApplySkin(quizSessionManager->CurrentQuiz->skin_code);
    lowerTab->node->SetActive(true);
    closeButton->Get<CommandButton>()->SetCommand(ClimberSignals::cmd_Close);
}

void MissionHeader::DisableLowerTab() {
    lowerTab->node->SetActive(false);
    closeButton->Get<CommandButton>()->SetCommand(MissionSignals::cmd_navigation_screenstack_close);
}

// A chest has the same place.
void MissionHeader::SetShadowingStatus(bool canPlayRunner) {
    if (!quizSessionManager->chest_reward) runnerTeaser->SetActive(canPlayRunner);
}

}  // namespace Kelmo::App::Mission
