// How the server describes the offer of a run, and the question that it may want asked about the game afterwards.
#pragma once

#include "core/engine.h"

namespace Kelmo {

class ThreeWayQFeedbackModel : public Object {
    DESCRIBED
public:
    ThreeWayQFeedbackModel() = default;
    ThreeWayQFeedbackModel(const ThreeWayQFeedbackModel& other)
        : Object(), question(other.question), right_button(other.right_button), left_button(other.left_button) {}

    std::string question, right_button, left_button;
};

class LaneChooserModel : public Object {
    DESCRIBED
public:
    static constexpr int LEVEL_INDEX_INVALID = -1;
    static const LaneChooserModel& Null();  // no offer

    void Update(const LaneChooserModel& other);
    std::string ToString() const;

    int level_index = LEVEL_INDEX_INVALID;
    std::string coins_token;
    bool skip_allowed = false, collect_stats = false;
    Ref<ThreeWayQFeedbackModel> feedback = Make<ThreeWayQFeedbackModel>();

    bool willLaneChooser = false, shouldAskForFeedback = false;  // as of the last Update
};

}  // namespace Kelmo
