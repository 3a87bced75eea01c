#include "home/inbox/pushed_records.h"
#include "engine/objects/json.h"

namespace Kelmo {

DESCRIBE(BonusWeekendWssLite, json<&T::type, &T::for_user_id, &T::notification_text>())
DESCRIBE(WeekGoalWssLite, extends<BonusWeekendWssLite>())
DESCRIBE(AchievementWssLite, extends<BonusWeekendWssLite>(), json<&T::achievement>())

}  // namespace Kelmo
