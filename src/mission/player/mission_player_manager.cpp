#include "mission/player/mission_player_manager.h"
#include "core/signals/content_signals.h"
#include "core/signals/game_signals.h"
#include "core/signals/home_signals.h"
#include "core/signals/mission_signals.h"
#include "navigation/covered.h"

namespace Kelmo::App::Mission {

DESCRIBE(MissionPlayerManager,
    inject<&T::screenHUD, &T::quizSessionManager, &T::runnerManager, &T::climberManager>(),
    inject<&T::dykModel, &T::playerDataModel>(),
    on<&T::AnswerQuestionAndNext>(MissionSignals::cmd_mission_playlist_question_answer_and_show_dyk),
    on<&T::OnDidYouKnowOk>(MissionSignals::cmd_did_you_know_next, GameSignals::cmd_lane_chooser_next),
    on<&T::SkipMinigame>(GameSignals::cmd_minigame_skip_click),
    on<&T::PlayLaneChooser>(GameSignals::cmd_lane_chooser_play),
    on<&T::PlayClimber>(GameSignals::cmd_climber_app_play),
    on<&T::EndRunnerGame>(SignalsThreeWayQ::cmd_Game_Finished),
    on<&T::OnMiniGameCoinsCollected>(SignalsThreeWayQ::cmd_Coin_Collected, ClimberSignals::cmd_CoinCollected))

static constexpr const char* prefetchQuestion = "txn://mission/prefetch-question";

// ---- Start

void MissionPlayerManager::StartMission(const Ref<QuizModel>& quiz) {
    ResetState();
    currentQuiz = quiz;
    xpBefore = playerDataModel->total_xp;
    bus->Publish(HomeSignals::cmd_flush);
    bus->Publish(MissionSignals::cmd_mission_playlist_didyouknow_force_hide);  // of the mission that was open here
    bus->Publish(MissionSignals::cmd_mission_id, quiz->MissionPath());
    screenHUD->BeginTransaction(prefetchQuestion, true).OnAbort(WhenAborted());
    quizSessionManager->StartQuiz(quiz, Guarded(*this, [this] { WhenStarted(); }));
    Send("quiz-started", true);
}

void MissionPlayerManager::WhenStarted() {
    runnerManager->BeginQuiz();
    quizSessionManager->playlist->PrepareCurrent(Guarded(*this, [this] {
        ShowQuestion();
        screenHUD->EndTransaction([bus = bus] { bus->Publish(MissionSignals::PLAYLIST_READY); },
                                              {prefetchQuestion});
    }));
}

void MissionPlayerManager::ShowQuestion() {
    const bool isLast = quizSessionManager->playlist->IsNextQuestionLast();
    bus->Publish(MissionSignals::cmd_mission_state_change,
                 isLast ? MissionSignals::MissionStartScreen_LastQuestion : MissionSignals::MissionStartScreen_Middle);
    quizSessionManager->ShowCurrentQuestion();
    runnerManager->CopyState();
    bus->Publish(GameSignals::cmd_mission_header_minigame_show, runnerManager->CanPlayRunner);
}

std::function<void()> MissionPlayerManager::WhenAborted() const {
    return [bus = bus] { bus->Publish(MissionSignals::cmd_mission_aborted); };
}

void MissionPlayerManager::ResetState() {
    if (nextStep) nextStep->Stop();
    if (nextTrigger) nextTrigger->Cancel();
    nextTrigger = nullptr;
    screenHUD->EndTransactionIfContains(prefetchQuestion);
    if (quizSessionManager->CurrentQuiz == currentQuiz) quizSessionManager->Leave();
}

// The page below belongs to the mission with which the child began. It may have gone on to another one since.
void MissionPlayerManager::OnDisabled() {
    if (const Ref<MissionTrainerModel>& played = quizSessionManager->currentMission)
        bus->Publish(ContentSignals::cmd_content_root_trainer_refresh, played);
}

// ---- Answers

// It counts at once. What follows waits for the screen, which may still show what was right.
void MissionPlayerManager::AnswerQuestionAndNext(const Ref<AnswerActionParameters>& answer) {
    const Ref<PlayItem> item = quizSessionManager->shownQuestion;
    if (!item || nextTrigger || item->context->answerAction != answer) return;  // from a screen whose time is over
    const auto trigger = Make<NextTrigger>(screenHUD, *this, WhenAborted());
    nextTrigger = trigger;
    quizSessionManager->AnswerQuestion(answer, Guarded(*this, [this, trigger] { WhenReplied(*trigger); }));
    runnerManager->CountAnswer(answer->is_correct, answer->is_no_feedback);
    FillDidYouKnow(*item);
    item->context->WhenShown(*this, [this, trigger] {
        if (nextTrigger == trigger) Next(*quizSessionManager->shownQuestion);
    });
}

void MissionPlayerManager::Next(const PlayItem& item) {
    constexpr float leastPause = 1.5f;
    const float timeToSee = item.context->answerAction->TimeToSeeSolution();
    if (dykModel->opensChest && !HidesPanels())
        nextTrigger->Done([this, timeToSee] { After(timeToSee, [this] { ShowDidYouKnow(); }); });
    else if (WantsDidYouKnow(item))
        After(timeToSee, [this] { ShowDidYouKnow(); });
    else
        nextTrigger->Done([this, pause = std::max(timeToSee, leastPause)] {
            After(pause, [this] { OnAnsweredNextState(); });
        });
}

// The child can read while the next question is on its way.
void MissionPlayerManager::ShowDidYouKnow() {
    bus->Publish(MissionSignals::cmd_mission_playlist_didyouknow_show, IMissionScreenModel{dykModel, nullptr});
    nextTrigger->Done([this] {
        After(0, [this] { bus->Publish(MissionSignals::cmd_did_you_know_enable_next_button); });
    });
}

// Else the next question would be read aloud behind a dialog, and the dialog fall silent.
static Routine CallUncovered(const Component* player, float seconds, std::function<void()> step) {
    co_await Seconds(seconds);
    if (!IsSeen(*player)) co_await Until([player] { return IsSeen(*player); });
    step();
}

void MissionPlayerManager::After(float seconds, std::function<void()> step) {
    if (nextStep) nextStep->Stop();
    nextStep = Start(CallUncovered(this, seconds, std::move(step)), EndsWhen::Destroyed);
}

void MissionPlayerManager::WhenReplied(NextTrigger& trigger) {
    trigger.ApiResponseReceived();
    const Ref<MissionPlaylist>& playlist = quizSessionManager->playlist;
    if (quizSessionManager->session->ended && quizSessionManager->suggested_mission)
        bus->Publish(MissionSignals::cmd_mission_suggested_mission_type, quizSessionManager->suggested_mission->type);
    if (quizSessionManager->session->ended || playlist->IsEnd()) return trigger.PrefetchReady();
    playlist->PrepareCurrent([trigger = Ref<NextTrigger>(trigger)] { trigger->PrefetchReady(); });
}

void MissionPlayerManager::FillDidYouKnow(const PlayItem& item) {
    const bool isLast = quizSessionManager->session->ended;
    dykModel->SetAnswer(item.missionQuestionModel->data, item.NeedsNoReason(), isLast);
    dykModel->opensChest = isLast && quizSessionManager->HasReward();
    dykModel->canPlayMiniGame = runnerManager->CanPlayRunner;
}

bool MissionPlayerManager::HidesPanels() const {
    const Ref<MissionTrainerModel>& mission = quizSessionManager->currentMission;
    return mission && mission->hide_ui;
}

// The panel with the fact is also where a child may choose to play the runner, which the header has announced.
bool MissionPlayerManager::WantsDidYouKnow(const PlayItem& item) const {
    const bool offersRun = runnerManager->CanPlayRunner && dykModel->isCorrectAnswer;
    return !HidesPanels() && (offersRun || (item.showDYK && dykModel->ShowDyk()));
}

void MissionPlayerManager::PlayLaneChooser() {
    if (nextTrigger) nextTrigger->HideSpinner();
    runnerManager->Play();
}

void MissionPlayerManager::PlayClimber() {
    if (nextTrigger) nextTrigger->HideSpinner();
    climberManager->Play(false);
}

void MissionPlayerManager::SkipMinigame() {
    bus->Publish(GameSignals::cmd_mission_header_minigame_show, false);
    bus->Publish(MissionSignals::cmd_did_you_know_next);
}

// ---- On to what follows

void MissionPlayerManager::OnDidYouKnowOk() {
    if (nextTrigger) nextTrigger->Done([this] { OnAnsweredNextState(); });
}

void MissionPlayerManager::OnAnsweredNextState() {
    if (!IsRunning()) return After(0, [this] { OnAnsweredNextState(); });
    if (!std::exchange(nextTrigger, nullptr)) return;
    if (nextStep) nextStep->Stop();
    const bool isOver = quizSessionManager->session->ended || quizSessionManager->playlist->IsEnd();
    isOver ? DoEndScreen() : ShowQuestion();
}

}  // namespace Kelmo::App::Mission
