#include "mission/session/scoring_models.h"
#include "engine/objects/json.h"

namespace Kelmo::App::Mission {

DESCRIBE(CoinsConfigData, json<&T::incorrect_score, &T::correct_score>())
DESCRIBE(CoinsConfigModel, json<&T::name, &T::version, &T::data>())
DESCRIBE(PointsConfigData, json<&T::min_score, &T::max_score>())
DESCRIBE(PointsConfigModel, json<&T::name, &T::version, &T::data>())
DESCRIBE(XPAndCoinsModel,
    json<&T::total_coins, &T::total_xp, &T::xp_level, &T::xp_to_next_level>(),
    json<&T::percentage_ratio_to_next_level, &T::percentage_to_next_level>(),
    json<&T::formatted_total_coins, &T::formatted_total_xp, &T::thousand_separator>())
DESCRIBE(ProgressModel,
    json<&T::session_coins, &T::session_points, &T::session_percent_completed_ratio, &T::session_ended>(),
    json<&T::completion_text, &T::adaptive_score_text>())

}  // namespace Kelmo::App::Mission
