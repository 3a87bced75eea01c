// How the child stands in the mission, for the header and the end screen.
#pragma once

#include "home/content/quiz_session_model.h"

namespace Kelmo::App::Mission {

class BonusModel : public Object {
    DESCRIBED
public:
    BonusModel() = default;
    BonusModel(std::string type, int coins) : type(std::move(type)), coins(coins) {}

    std::string type;
    int coins = 0;
};

class MissionProgressState : public Object {
    DESCRIBED
public:
    Ref<QuizSessionModel> session;
    std::vector<Ref<BonusModel>> bonusses;
    int xp_level = 0;
    bool is_new = false;
    int minigame_coins = 0;
    std::string game_session_id;
    std::string quiz_style;
    int quiz_reward_coins = 0;  // in the chest

    std::string formatted_coins() const { return std::to_string(session->coins_sqp + minigame_coins); }
    std::string formatted_points() const { return std::to_string(session->points); }
    std::string formatted_xp_level() const { return std::to_string(xp_level); }
    bool IsFeedbackEnabled() const;
    std::string ToString() const;

    // Bonuses are handed out one by one; what has been given is in the session's coins.
    void AddBonusCoinsAtIndex(std::size_t index);
    void AddPendingBonuses();
};

}  // namespace Kelmo::App::Mission
