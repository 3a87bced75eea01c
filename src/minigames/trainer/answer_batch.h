// All answers of one round, on their way to the server in one request. It is sent as what must not be lost: the next
// round may begin without a connection to wait for.
#pragma once

#include "net/request/requests.h"

namespace Kelmo {

struct AnswerModel {
    int answer_time_in_ms = 0;
    bool is_correct = false;
    std::string question_id;
    std::string table, question;  // of a sum, such as "7" and "4x7=28"
};

struct AnswerBatch {
    // Each answer keeps its number, also where one before it has no id and is left out.
    Ref<POSTRequest> RequestTo(const ApiAction& batch_answer_question) const;

    Ref<ApiAction> answer_question;  // names the trainer
    std::optional<std::string> current_mission_url;  // where that does not name it, too
    int round_number = 0;
    float score = 0;
    int bpm = 0;
    std::optional<bool> session_completed;
    std::vector<AnswerModel> answers;
};

}  // namespace Kelmo
