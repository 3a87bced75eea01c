#include "minigames/trainer/answer_batch.h"

#include "engine/objects/format.h"

namespace Kelmo {

static const char* TruthOf(bool value) { return value ? "true" : "false"; }

Ref<POSTRequest> AnswerBatch::RequestTo(const ApiAction& batch_answer_question) const {
    const auto handedBack = [this](std::string_view key) {
        const std::string* const value = answer_question ? answer_question->params.Find(key) : nullptr;
        return value ? *value : "";
    };
    const auto request = Make<POSTRequest>(Make<ApiAction>(batch_answer_question.href));
    request->background = true;
    TextMap& form = request->action->params;
    form = {{"answer_type", "Answer"},
            {"current_mission_url", current_mission_url.value_or(handedBack("current_mission_url"))},
            {"round_number", std::to_string(round_number)},
            {"score", std::to_string(std::lrint(score))},  // halves go to the even number
            {"trainer_category_id", handedBack("trainer_category_id")},
            {"trainer_id", handedBack("trainer_id")},
            {"bpm", std::to_string(bpm)}};
    if (session_completed) form["session_completed"] = TruthOf(*session_completed);
    for (std::size_t i = 0; i < answers.size(); ++i) {
        if (answers[i].question_id.empty()) continue;
        form[FormatText("answers-{0}-question_id", i)] = answers[i].question_id;
        form[FormatText("answers-{0}-answer_time_in_ms", i)] = std::to_string(answers[i].answer_time_in_ms);
        form[FormatText("answers-{0}-is_correct", i)] = TruthOf(answers[i].is_correct);
    }
    return request;
}

}  // namespace Kelmo
