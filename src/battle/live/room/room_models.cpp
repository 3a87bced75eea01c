#include "battle/live/room/room_models.h"

#include "navigation/route_to.h"

namespace Kelmo::App::LiveBattle {

DESCRIBE(BaseRoomModel,
    json<&T::id, &T::title, &T::image_url, &T::players_count, &T::may_join, &T::coins>(),
    json<&T::current_question_index, &T::total_questions, &T::sub_state, &T::yet_to_answer_players_count>(),
    json<&T::winner_name, &T::subject_code, &T::skin_code>(),
    tells<&T::ProvideSpec>())
DESCRIBE(RoomItemModel, extends<BaseRoomModel>(), modelize(), json<&T::join>())
DESCRIBE(RoomModel,
    extends<BaseRoomModel>(),
    singleton(),
    inject<&T::modelizer>(),
    json<&T::node_id, &T::mission_url, &T::current_round_id, &T::seconds_left, &T::total_seconds>(),
    json<&T::max_player_number>(),
    tells<&T::ProvideSpec>())
DESCRIBE(RoomModelLite, json<&T::players_json>())
DESCRIBE(StartScreenModel, json<&T::id, &T::screen>())
DESCRIBE(LiveBattleQuestionModel, tells<&T::ProvideSpec>())
DESCRIBE(LiveBattleAnswerActionParameters, extends<Mission::AnswerActionParameters>())

std::string BaseRoomModel::ToString() const {
    return FormatText("id={0}, players_count={1}, may_join={2}, coins={3}", id, players_count, may_join, coins);
}

void RoomItemModel::Release() {
    id = title = image_url = sub_state = winner_name = subject_code = skin_code = "";
    players_count = coins = current_question_index = total_questions = yet_to_answer_players_count = 0;
    may_join = false;
    join = nullptr;
}

int RoomModel::PlaceOfCurrentPlayer() const {
    const Ref<PlayerModel> player = currentPlayer();
    return player ? players.IndexOf(player) + 1 : 0;
}

void RoomModel::Cleanup() {
    id = node_id = mission_url = current_round_id = sub_state = winner_name = lastMissionUrl = "";
    coins = current_question_index = yet_to_answer_players_count = 0;
    seconds_left = total_seconds = 0;
    max_player_number = usualSlots;
    modelizer->FlushCache<PlayerModel>();
    players.Clear();
}

Ref<Route> LiveBattleQuestionModel::Route() { return RouteTo(Type, Make<LiveBattleQuestionModel>()); }

// ---- an answer ----

LiveBattleAnswerActionParameters::LiveBattleAnswerActionParameters(const AnswerActionParameters& given) {
    answer = given.answer;
    answer_type = given.answer_type;
    answer_time_in_ms = given.answer_time_in_ms;
    is_correct = given.is_correct;
    question_id = given.question_id;
}

std::string LiveBattleAnswerActionParameters::ToString() const {
    return FormatText("[LiveBattleAnswerActionParams] question id: {0}, answer type: {1}, is correct: {2}, "
                      "answer text: {3}, question_index: {4}, round_id: {5}",
                      question_id, answer_type, is_correct, answer.value_or(""), question_index, round_id);
}

void LiveBattleAnswerActionParameters::UpdateDictionaryWithParams(TextMap& form) const {
    AnswerActionParameters::UpdateDictionaryWithParams(form);
    if (answer) form["answer"] = *answer;  // also one that is empty
    form["question_index"] = std::to_string(question_index);
    form["round_id"] = round_id;
}

}  // namespace Kelmo::App::LiveBattle
