#include "battle/splash/play/splash_turn.h"

#include "core/signals/battle_signals.h"
#include "core/signals/game_signals.h"
#include "core/signals/mission_signals.h"
#include "mission/question/mission_screen.h"

namespace Kelmo::App::SplashBattle {

DESCRIBE(SplashBattleMissionPlayerManager,
    inject<&T::screenHUD, &T::state, &T::api, &T::progress>(),
    inject<&T::playlist>(playlistName))

static constexpr const char* txn_Assets = "txn://mission/prefetch-question/assets";

void SplashBattleMissionPlayerManager::StartSplashBattle() {
    if (playlist->IsEnd()) return GiveUp();
    sessionEnded = false;
    playlist->PrefetchingEnabled = true;
    screenHUD->BeginTransaction(txn_Assets).OnAbort(Guarded(*this, [this] { GiveUp(); }));
    playlist->PrepareCurrent(Guarded(*this, [this] { OnFirstQuestionReady(); }));
}

void SplashBattleMissionPlayerManager::OnFirstQuestionReady() {
    progress->ShowCompletedProgress();
    RenderCurrentQuestion();
    screenHUD->EndTransaction([bus = bus] { bus->Publish(MissionSignals::PLAYLIST_READY); },
                              {txn_Assets, BattleSignals::txn_Prefetch_Question});
}

void SplashBattleMissionPlayerManager::RenderCurrentQuestion() {
    const Ref<Mission::PlayItem> item = playlist->currentItem();
    questionId = item->missionQuestionModel->question_id;
    bus->Publish(MissionSignals::SHOW_QUESTION,
                 Mission::IMissionScreenModel{item->missionQuestionModel->data, item->context});
    api->ShowQuestion();
    bus->Publish(GameSignals::cmd_freeze_gun_unfreeze);
    questionStartTime = RunningTime();
}

// ---- an answer ----

void SplashBattleMissionPlayerManager::AnswerQuestion(const Ref<Mission::AnswerActionParameters>& given) {
    if (given->question_id != questionId)
        return logger->Error("AnswerQuestion comes out of sequence: \"{0} {1}\"", questionId, given->question_id);
    nextTrigger = Make<Mission::NextTrigger>(screenHUD, *this, Guarded(*this, [this] { GiveUp(); }));
    given->answer_time_in_ms = static_cast<int>((RunningTime() - questionStartTime).count());
    const Ref<Mission::MissionContext> context = playlist->currentItem()->context;
    api->AnswerQuestion(*Make<SplashBattleAnswerActionParameters>(*given),
                        Guarded(*this, [this, context](const AnswerOutcome& outcome) {
                            WhenShown(*context, [this, outcome] { OnAnswerAPIResponse(outcome); });
                        }));
    WhenShown(*context, [this] { progress->ShowAnswer(); });
}

// Until then, the question shows what was right. The child may have left by that time.
void SplashBattleMissionPlayerManager::WhenShown(Mission::MissionContext& context, std::function<void()> step) {
    context.WhenShown(*this, [this, step = std::move(step)] {
        if (nextTrigger) step();
    });
}

void SplashBattleMissionPlayerManager::OnAnswerAPIResponse(const AnswerOutcome& outcome) {
    sessionEnded = outcome.ended || playlist->IsEnd();
    if (outcome.completedBattle) {
        state->rematchBattle = outcome.newBattle;
        state->SetBattle(outcome.completedBattle, false);
        bus->Publish(BattleSignals::WINNER_UPDATED, state);
        state->UpdateWinner();
    }
    const Ref<Mission::NextTrigger> gate = nextTrigger;
    gate->ApiResponseReceived();
    sessionEnded ? gate->PrefetchReady() : playlist->PrepareCurrent([gate] { gate->PrefetchReady(); });
}

void SplashBattleMissionPlayerManager::NextQuestion() {
    if (nextTrigger) nextTrigger->Done(Guarded(*this, [this] { OnNextQuestion(); }));
}

void SplashBattleMissionPlayerManager::OnNextQuestion() {
    if (sessionEnded) return ShowEnd();
    RenderCurrentQuestion();
    playlist->PrefetchQuestions();
}

// ---- the end ----

void SplashBattleMissionPlayerManager::ShowEnd() {
    const bool isDecided = state->battle->IsCompleted() || !state->opponent_answer_stats->quiz_results.empty();
    bus->Publish(GameSignals::cmd_freeze_gun_unfreeze);
    bus->Publish(isDecided ? MissionSignals::cmd_mission_playlist_endbattlescreen_show
                           : MissionSignals::cmd_mission_playlist_halftimescreen_show,
                 Mission::IMissionScreenModel{{}, Make<Mission::MissionContext>(bus)});
}

void SplashBattleMissionPlayerManager::ResetState() {
    sessionEnded = true;
    questionId.clear();
    playlist->Flush();
    if (nextTrigger) std::exchange(nextTrigger, nullptr)->Cancel();
    api->Reset();
    for (const char* key : {txn_Assets, BattleSignals::txn_Prefetch_Question}) screenHUD->EndTransactionIfContains(key);
}

void SplashBattleMissionPlayerManager::GiveUp() {
    ResetState();
    bus->DelayedPublish(MissionSignals::cmd_mission_aborted);
}

}  // namespace Kelmo::App::SplashBattle
