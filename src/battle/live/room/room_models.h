// A room as the server tells of it, and the small records that travel between its parts.
#pragma once

#include "battle/live/room/player_models.h"
#include "engine/time/moment.h"
#include "home/content/route_models.h"
#include "mission/question/mission_context.h"
#include "navigation/route.h"
#include "net/data/data_spec.h"
#include "net/request/requests.h"

namespace Kelmo::App::LiveBattle {

using Mission::RoomListScreenModel;

class BaseRoomModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "BaseRoom";  // as a route, the countdown
    static DataSpec ProvideSpec() { return DataSpec(Type); }

    std::string ToString() const;

    std::string id, title, image_url;
    int players_count = 0;
    bool may_join = false;
    int coins = 0;  // in the jackpot
    int current_question_index = 0, total_questions = 0;
    std::string sub_state;
    int yet_to_answer_players_count = 0;
    std::string winner_name, subject_code, skin_code;
};

// In the lobby.
class RoomItemModel : public BaseRoomModel, public IPoolableObject {
    DESCRIBED
public:
    void Release() override;

    Ref<ApiAction> join;
};

// The one that the child is in.
class RoomModel : public BaseRoomModel {
    DESCRIBED
public:
    static constexpr const char* Type = "RoomModel";
    static DataSpec ProvideSpec() { return DataSpec(Type); }

    Ref<PlayerModel> currentPlayer() const { return TryGetPlayer(current_player_id); }
    int PlaceOfCurrentPlayer() const;  // from 1; 0 when it is not listed
    bool isDifferentMission() const { return lastMissionUrl != mission_url; }
    bool isDifferentQuestion() const { return last_shown_question_index != current_question_index; }
    bool IsAtItsEnd() const { return sub_state == "reward" || sub_state == "leader_board_last_question"; }

    bool TryAddPlayer(const Ref<PlayerModel>& player) { return players.TryAddPlayer(player); }
    Ref<PlayerModel> TryGetPlayer(const std::string& player) const { return players.TryGetPlayer(player); }
    bool TryDeletePlayer(const std::string& player) { return players.TryDeletePlayer(player); }
    void SortPlayers() { players.SortPlayers(); }
    void Cleanup();  // keeps its subject, and who the child is

    std::string node_id, mission_url, current_round_id;
    float seconds_left = 0, total_seconds = 0;
    std::string current_player_id;
    int last_shown_question_index = -1;
    int max_player_number = usualSlots;
    std::chrono::milliseconds answer_start_time = RunningTime();
    std::string lastMissionUrl;
    PlayerListModel players;

private:
    static constexpr int usualSlots = 24;

    Ref<IModelizer> modelizer;
};

class RoomModelLite : public Object {
    DESCRIBED
public:
    std::vector<Ref<PlayerModel>> players_json;
};

class StartScreenModel : public Object {
    DESCRIBED
public:
    bool IsToLeaderboard() const { return screen == "leader_board_screen"; }

    std::string id, screen;
};

// The route to a question, which has no content of its own.
class LiveBattleQuestionModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "LiveBattleQuestionModel";
    static DataSpec ProvideSpec() { return DataSpec(Type); }
    static Ref<Kelmo::Route> Route();
};

// ---- what goes with commands ----

class LiveBattleAnswerActionParameters : public Mission::AnswerActionParameters {
    DESCRIBED
public:
    explicit LiveBattleAnswerActionParameters(const AnswerActionParameters& given);

    std::string ToString() const override;
    void UpdateDictionaryWithParams(TextMap& form) const override;

    int question_index = 0;
    std::string round_id;
};

struct LiveBattle_TimeBarModel {
    float seconds_left = 0, total_seconds = 0;
    std::string_view depletedSignal, threeSecRemainingSignal;
    bool shouldReactTo3SecLeft = false;
    std::string_view timeDepletedSignal = {};  // which no bar reads
};

struct LiveBattle_TimeBarUpdateModel {
    float seconds_left = 0, total_seconds = 0;
    bool show_question_timer = false;
};

struct JackpotUpdateModel {
    int coins = 0;        // in all, or:
    int delta_coins = 0;  // so many more
};

}  // namespace Kelmo::App::LiveBattle
