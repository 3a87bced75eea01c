#include "battle/splash/data/splash_models.h"

#include "engine/time/moment_json.h"
#include "navigation/route_to.h"

namespace Kelmo::App::SplashBattle {

DESCRIBE(BattleItemModel,
    modelize(),
    json<&T::id, &T::opponent_id, &T::avatar_url, &T::avatar_3d_name, &T::display_name, &T::xp_level>(),
    json<&T::status_message, &T::status, &T::start, &T::acknowledge_result>(),
    tells<&T::ProvideSpec>())
DESCRIBE(QuizResultModel, json<&T::points, &T::coins, &T::is_correct, &T::answer_time_in_ms>())
DESCRIBE(SplashBattleAnswerStats,
    json<&T::id, &T::session_points, &T::session_coins, &T::correct_count, &T::incorrect_count, &T::quiz_results>())
DESCRIBE(SplashBattleState,
    singleton(),
    json<&T::rematchBattle, &T::your_answer_stats, &T::opponent_answer_stats, &T::am_i_winner>(),
    json<&T::reason, &T::expires_at>())
DESCRIBE(AnswerProgressModel,
    json<&T::session_coins, &T::session_points, &T::session_ended, &T::am_i_winner, &T::reason>())
DESCRIBE(AnswerQuestionResponseModel, json<&T::progress>())
DESCRIBE(SplashBattleAnswerActionParameters, extends<Mission::AnswerActionParameters>())
DESCRIBE(SplashBattleMissionPlayerModel, tells<&T::ProvideSpec>())
DESCRIBE(SplashBattleOpponentsStudentScreenModel, tells<&T::ProvideSpec>())
DESCRIBE(SplashBattleOpponentsParentScreenModel, tells<&T::ProvideSpec>())

void BattleItemModel::Release() {
    avatar_url = opponent_id = display_name = status_message = status = "";
    xp_level = 0;
    start = acknowledge_result = nullptr;
}

Ref<QuizResultModel> SplashBattleAnswerStats::ResultAt(int index) const {
    return index >= 0 && index < std::ssize(quiz_results) ? quiz_results[index] : nullptr;
}

int SplashBattleAnswerStats::TimeInMs() const {
    int time = 0;
    for (const Ref<QuizResultModel>& result : quiz_results) time += result->answer_time_in_ms;
    return time;
}

void SplashBattleAnswerStats::Reset() {
    session_points = session_coins = correct_count = incorrect_count = 0;
    quiz_results.clear();
}

// ---- the battle that is played ----

void SplashBattleState::SetBattle(const Ref<BattleItemModel>& item, bool resetStats) {
    battle = item;
    awayPlayer = {item->display_name, "", item->avatar_url};
    winner = looser = std::nullopt;
    winnerStats = nullptr;
    if (!resetStats) return;
    reason.clear();
    your_answer_stats->Reset();
    opponent_answer_stats->Reset();
}

void SplashBattleState::UpdateWinner() {
    winner = am_i_winner ? homePlayer : awayPlayer;
    looser = am_i_winner ? awayPlayer : homePlayer;
    winnerStats = am_i_winner ? your_answer_stats : opponent_answer_stats;
}

void SplashBattleState::HomeAnswer(const Ref<QuizResultModel>& result) {
    ++(result->is_correct ? your_answer_stats->correct_count : your_answer_stats->incorrect_count);
    your_answer_stats->session_points += result->points;
    your_answer_stats->quiz_results.push_back(result);
}

// ---- an answer ----

SplashBattleAnswerActionParameters::SplashBattleAnswerActionParameters(const AnswerActionParameters& given) {
    answer = given.answer;
    answer_type = given.answer_type;
    answer_time_in_ms = given.answer_time_in_ms;
    is_correct = given.is_correct;
    question_id = given.question_id;
}

std::string SplashBattleAnswerActionParameters::ToString() const {
    return FormatText("[SplashBattleAnswerActionParameters] question id: {0}, answer type: {1}, is correct: {2}, "
                      "answer text: {3}, question_index: {4}, battle_id: {5}",
                      question_id, answer_type, is_correct, answer.value_or(""), question_index, battle_id);
}

void SplashBattleAnswerActionParameters::UpdateDictionaryWithParams(TextMap& form) const {
    AnswerActionParameters::UpdateDictionaryWithParams(form);
    form["question_index"] = question_index;
    form["calculated_xp"] = calculated_xp;
}

Ref<Route> SplashBattleMissionPlayerModel::Route() { return RouteTo(Type, Make<SplashBattleMissionPlayerModel>()); }

Ref<Route> SplashBattleOpponentsStudentScreenModel::Route() {
    return RouteTo(Type, Make<SplashBattleOpponentsStudentScreenModel>());
}

Ref<Route> SplashBattleOpponentsParentScreenModel::Route() {
    return RouteTo(Type, Make<SplashBattleOpponentsParentScreenModel>());
}

}  // namespace Kelmo::App::SplashBattle
