// A splash battle as the list has it, and the one that is being played. "Home" is the user, "away" the opponent.
#pragma once

#include "account/users/base_user.h"
#include "core/modelizer.h"
#include "engine/time/moment.h"
#include "mission/question/mission_context.h"
#include "navigation/route.h"
#include "net/request/requests.h"

namespace Kelmo::App::SplashBattle {

namespace Status {
inline constexpr std::string_view Challenge = "challenge", Challenged = "challenged", InProgress = "in_progress",
                                  Waiting = "waiting", ResultAvailable = "result_available", Completed = "completed";
}

class BattleItemModel : public Object, public IPoolableObject {
    DESCRIBED
public:
    static constexpr const char* Type = "BattleItemModel";
    static DataSpec ProvideSpec() { return DataSpec(Type); }

    bool IsCompleted() const { return status == Status::Completed || status == Status::ResultAvailable; }
    void Release() override;

    std::string id, opponent_id, avatar_url, avatar_3d_name, display_name;
    int xp_level = 0;
    std::string status_message, status;
    Ref<ApiAction> start, acknowledge_result;
    bool IsNotificationShown = false;  // it has come by way of the inbox
};

class QuizResultModel : public Object {
    DESCRIBED
public:
    int points = 0, coins = 0;
    bool is_correct = false;
    int answer_time_in_ms = 0;
};

class SplashBattleAnswerStats : public Object {
    DESCRIBED
public:
    int AnsweredCount() const { return correct_count + incorrect_count; }
    Ref<QuizResultModel> ResultAt(int index) const;  // null when there is none
    int TimeInMs() const;
    void Reset();

    std::string id;
    int session_points = 0, session_coins = 0, correct_count = 0, incorrect_count = 0;
    std::vector<Ref<QuizResultModel>> quiz_results;
};

struct PlayerModel {
    std::string name, xp, avatar_url;
};

class SplashBattleState : public Object {
    DESCRIBED
public:
    static constexpr int MAX_QUESTIONS = 5;

    void SetBattle(const Ref<BattleItemModel>&, bool resetStats);
    void UpdateWinner();
    void SetHomePlayer(const BaseUser& user) { homePlayer = {user.display_name, "", user.avatar_url}; }
    void SetHomePlayer(PlayerModel player) { homePlayer = std::move(player); }
    void SetAwayPlayer(PlayerModel player) { awayPlayer = std::move(player); }
    void HomeAnswer(const Ref<QuizResultModel>&);

    Ref<BattleItemModel> battle, rematchBattle;
    PlayerModel homePlayer, awayPlayer;
    Ref<SplashBattleAnswerStats> your_answer_stats = Make<SplashBattleAnswerStats>();
    Ref<SplashBattleAnswerStats> opponent_answer_stats = Make<SplashBattleAnswerStats>();
    bool am_i_winner = false;
    std::optional<PlayerModel> winner, looser;
    std::string reason;  // of a result that the points do not explain
    Ref<SplashBattleAnswerStats> winnerStats;
    Moment expires_at;  // the turn
};

class AnswerProgressModel : public Object {
    DESCRIBED
public:
    int session_coins = 0, session_points = 0;
    bool session_ended = false, am_i_winner = false;
    std::string reason;  // as in SplashBattleState
};

class AnswerQuestionResponseModel : public Object {
    DESCRIBED
public:
    Ref<AnswerProgressModel> progress = Make<AnswerProgressModel>();
};

class SplashBattleAnswerActionParameters : public Mission::AnswerActionParameters {
    DESCRIBED
public:
    explicit SplashBattleAnswerActionParameters(const AnswerActionParameters& given);

    std::string ToString() const override;
    void UpdateDictionaryWithParams(TextMap& form) const override;

    std::string question_index, calculated_xp, battle_id;
};

// ---- routes without content ----

class SplashBattleMissionPlayerModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "SplashBattleMissionPlayer";
    static DataSpec ProvideSpec() { return DataSpec(Type); }
    static Ref<Kelmo::Route> Route();
};

class SplashBattleOpponentsStudentScreenModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "SplashBattleOpponentsStudent";
    static DataSpec ProvideSpec() { return DataSpec(Type); }
    static Ref<Kelmo::Route> Route();
};

class SplashBattleOpponentsParentScreenModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "SplashBattleOpponentsParent";
    static DataSpec ProvideSpec() { return DataSpec(Type); }
    static Ref<Kelmo::Route> Route();
};

}  // namespace Kelmo::App::SplashBattle
