// The fields of what the server pushes about a goal, the weekend bonus and a trophy.
#pragma once

#include "home/trophies/trophy_models.h"

namespace Kelmo {

class BonusWeekendWssLite : public Object {
    DESCRIBED
public:
    std::string type, for_user_id, notification_text;
};

class WeekGoalWssLite : public BonusWeekendWssLite {
    DESCRIBED
public:
    bool IsCreated() const { return type == "WeekGoalWSS_Created"; }
    bool IsDeleted() const { return type == "WeekGoalWSS_Deleted"; }
};

class AchievementWssLite : public BonusWeekendWssLite {
    DESCRIBED
public:
    Ref<TrophyModel> achievement;
};

}  // namespace Kelmo
