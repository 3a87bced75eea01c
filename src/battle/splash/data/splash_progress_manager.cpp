#include "battle/splash/data/splash_progress_manager.h"

#include "core/signals/battle_signals.h"
#include "core/signals/mission_signals.h"

namespace Kelmo::App::SplashBattle {

DESCRIBE(SplashBattleProgressManager,
    singleton(),
    constructor<T, Ref<Bus>, Ref<SplashBattleState>>(),
    json<&T::coins_calculator, &T::points_calculator>(),
    on<&T::MockAnsweringScenarioMeAndGhost>(BattleSignals::cmd_Mock_MeAndGhost))

SplashBattleProgressManager::SplashBattleProgressManager(Ref<Bus> bus, Ref<SplashBattleState> state)
    : bus(std::move(bus)), state(std::move(state)) {
    this->bus->Register(*this);
}

void SplashBattleProgressManager::ShowCompletedProgress() {
    for (int i = 0; i < state->your_answer_stats->AnsweredCount(); ++i) MockAnsweringScenarioMeAndGhost(i);
}

void SplashBattleProgressManager::MockAnsweringScenarioMeAndGhost(int question) {
    if (const auto own = state->your_answer_stats->ResultAt(question))
        bus->Publish(BattleSignals::cmd_Home_Answered, own);
    if (const auto other = state->opponent_answer_stats->ResultAt(question))
        bus->Publish(BattleSignals::cmd_Away_Answered, other);
}

void SplashBattleProgressManager::ShowQuestion(const Json& question) {
    maxAnswerTimeInMs = ValueAt<int>(question, "answer_time_in_seconds", 30) * 1000;
}

void SplashBattleProgressManager::Answered(SplashBattleAnswerActionParameters& answer) {
    const auto result = Make<QuizResultModel>();
    result->is_correct = answer.is_correct;
    result->points = points_calculator->Calc(answer.is_correct, answer.answer_time_in_ms, maxAnswerTimeInMs);
    result->coins = coins_calculator->Calc(answer.is_correct);
    result->answer_time_in_ms = answer.answer_time_in_ms;
    answer.calculated_xp = std::to_string(result->points);
    state->HomeAnswer(result);
    logger.Debug("Points per question: {0}, resultsSize: {1}", result->points,
                 state->your_answer_stats->quiz_results.size());
}

void SplashBattleProgressManager::ShowAnswer() {
    const auto& results = state->your_answer_stats->quiz_results;
    MockAnsweringScenarioMeAndGhost(static_cast<int>(results.size()) - 1);
    bus->Publish(MissionSignals::cmd_mission_playlist_splash_battle_baloon_throw, results.back());
}

}  // namespace Kelmo::App::SplashBattle
