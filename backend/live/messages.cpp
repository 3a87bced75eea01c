#include "backend/live/messages.h"

namespace Backend::Live {

std::string AddressOf(const Room& room) { return std::string(roomsAddress) + "/" + room.id; }

static Json Joined(std::initializer_list<Json> parts) {
    Json whole = Json::object();
    for (const Json& part : parts) whole.update(part);
    return whole;
}

Json Typed(const char* type, Json fields) {
    fields["type"] = type;
    return fields;
}

Json PlayerOf(const Visit& visit, const Seat& seat) {
    constexpr const char* states[] = {"hidden", "thinking", "answered_correct", "answered_wrong"};
    return {{"id", seat.id},
            {"display_name", seat.name},
            {"avatar_url", visit.Picture(seat.picture)},
            {"points", seat.points},
            {"answer_time_in_ms", seat.thinking},
            {"coins", seat.coins},
            {"is_bot", seat.IsRobot()},
            {"state", states[static_cast<int>(seat.turn)]},
            {"status", seat.awaySince ? "disconnected" : "active"},
            {"is_first", seat.isFirst}};
}

Json PlayersOf(const Visit& visit, const Room& room) {
    Json players = Json::array();
    for (const Seat& seat : room.seats) players.push_back(PlayerOf(visit, seat));
    return players;
}

Json ProgressOf(const Room& room) {
    constexpr const char* subStates[] = {"initial", "preparing", "answering", "leader_board",
                                         "leader_board_last_question", "reward"};
    return {{"id", room.id},
            {"sub_state", subStates[static_cast<int>(room.phase)]},
            {"players_count", room.seats.size()},
            {"may_join", room.MayJoin()},
            {"coins", room.coins},
            {"current_question_index", room.question},
            {"yet_to_answer_players_count", room.Awaited()},
            {"winner_name", room.winner}};
}

Json TimerOf(const Visit& visit, const Room& room) {
    return {{"id", room.id},
            {"seconds_left", static_cast<double>(std::max<Milliseconds>(0, room.ends - Now(visit))) / 1000},
            {"total_seconds", static_cast<double>(room.ends - room.began) / 1000},
            {"show_question_timer", false}};
}

Json SubjectOf(const Visit& visit, const Room& room) {
    const std::string subject = Rules(visit, room).SubjectOf(room.round);
    return {{"subject_code", subject}, {"skin_code", subject}, {"image_url", visit.Picture("subjects/" + subject)}};
}

Json TileOf(const Visit& visit, const Room& room) {
    const Rules rules(visit, room);
    const Json own{{"title", rules.plan.at("title")},
                   {"total_questions", rules.Questions()},
                   {"join", Action(AddressOf(room) + "/join")}};
    return Joined({ProgressOf(room), SubjectOf(visit, room), own});
}

Json WholeStateOf(const Visit& visit, const Room& room) {
    const Json own{{"node_id", AddressOf(room)},
                   {"mission_url", AddressOf(room) + "/rounds/" + room.round},
                   {"current_round_id", room.round},
                   {"max_player_number", Rules(visit, room).plan.at("max_player_number")},
                   {"players", PlayersOf(visit, room)}};
    return Typed("LiveBattleRoom", Joined({TileOf(visit, room), TimerOf(visit, room), own}));
}

}  // namespace Backend::Live
