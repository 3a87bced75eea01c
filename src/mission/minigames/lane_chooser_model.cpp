#include "mission/minigames/lane_chooser_model.h"

#include "engine/objects/format.h"

namespace Kelmo {

DESCRIBE(ThreeWayQFeedbackModel, json<&T::question, &T::right_button, &T::left_button>())
DESCRIBE(LaneChooserModel, json<&T::level_index, &T::coins_token, &T::skip_allowed, &T::collect_stats, &T::feedback>())

const LaneChooserModel& LaneChooserModel::Null() {
    static const Ref<LaneChooserModel> empty = Make<LaneChooserModel>();
    return *empty;
}

void LaneChooserModel::Update(const LaneChooserModel& other) {
    level_index = other.level_index;
    coins_token = other.coins_token;
    skip_allowed = other.skip_allowed;
    collect_stats = other.collect_stats;
    feedback = other.feedback ? Make<ThreeWayQFeedbackModel>(*other.feedback) : Make<ThreeWayQFeedbackModel>();

    willLaneChooser = level_index != LEVEL_INDEX_INVALID;
    shouldAskForFeedback = !feedback->question.empty();
}

std::string LaneChooserModel::ToString() const {
    return FormatText("[LaneChooserModel: will_lane_chooser={0}]", willLaneChooser);
}

}  // namespace Kelmo
