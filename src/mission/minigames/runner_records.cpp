#include "mission/minigames/runner_records.h"

#include "engine/objects/format.h"

namespace Kelmo {

TextMap ThreeWayQLogStatsModel::AsDictionary() const {
    TextMap fields = OwnFields();
    fields["event_name"] = event_name;
    fields["level_index"] = std::to_string(level_index);
    fields["type"] = type;
    return fields;
}

TextMap ThreeWayQLogInGameStatsModel::OwnFields() const {
    return {{"coins", std::to_string(coins)}, {"percentage_completion", std::to_string(percentage_completion)}};
}

TextMap ThreeWayQLogQuestionAnswerModel::OwnFields() const {
    return {{"is_answered_correctly", std::string(TextOf(is_answered_correctly))}, {"question_id", question_id}};
}

TextMap ThreeWayQLogSkipModel::OwnFields() const { return {{"is_skipped", std::string(TextOf(is_skipped))}}; }

}  // namespace Kelmo
