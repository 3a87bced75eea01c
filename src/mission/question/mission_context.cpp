#include "mission/question/mission_context.h"
#include "core/signals/game_signals.h"
#include "core/signals/mission_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(AnswerActionParameters)
DESCRIBE(MissionContext)
DESCRIBE(MissionContextChannel)

std::string AnswerActionParameters::ToString() const {
    return FormatText("[AnswerActionParams] question id: {0}, answer type: {1}, is correct: {2}, answer text: {3}",
                      question_id, answer_type, is_correct, answer.value_or(""));
}

void AnswerActionParameters::UpdateDictionaryWithParams(TextMap& form) const {
    form["answer_time_in_ms"] = std::to_string(answer_time_in_ms);
    form["question_id"] = question_id;
    form["answer_type"] = answer_type;
    form["is_correct"] = TextOf(IsCorrectOrNoFeedback());
    if (is_no_feedback) form["extra_int_value1"] = is_correct ? "1" : "0";
    if (is_skipped) form["is_skipped"] = TextOf(true);
    form["is_completed"] = std::to_string(is_completed);
    const TextMap optional = {{"answer", answer.value_or("")},
                              {"extra_int_value1", extra_int_value1},
                              {"extra_int_value2", extra_int_value2},
                              {"extra_int_value3", extra_int_value3},
                              {"extra_text_value", extra_text_value},
                              {"am_i_winner", am_i_winner},
                              {"post_hash", post_hash}};
    for (const auto& [name, value] : optional)
        if (!value.empty()) form[name] = value;
}

float AnswerActionParameters::TimeToSeeSolution() const {
    const bool isShown = !is_no_feedback && (!is_correct || solutionIn);
    return isShown ? std::max(solutionIn.value_or(0) + timeForSolution, 0.0f) : 0;
}

MissionContext::MissionContext(Ref<Bus> bus, std::string id, std::string answerType)
    : id(std::move(id)), answerType(std::move(answerType)), answerAction(Make<AnswerActionParameters>()),
      bus(std::move(bus)) {
    answerAction->question_id = this->id;
    answerAction->answer_type = this->answerType;
}

void MissionContext::SetIsCorrect(const std::string& answer) {
    if (answerAction) answerAction->answer = answer;
}

void MissionContext::SetOptionalParameters(const std::string& int_value_1, const std::string& int_value_2,
                                           const std::string& int_value_3, const std::string& text_value) {
    if (!answerAction) return;
    answerAction->extra_int_value1 = int_value_1;
    answerAction->extra_int_value2 = int_value_2;
    answerAction->extra_int_value3 = int_value_3;
    answerAction->extra_text_value = text_value;
}

void MissionContext::SetCoinAnimationPosition(Vec2 startPosition) {
    if (answerAction) answerAction->coinAnimStartPosition = startPosition;
}

void MissionContext::ShowsSolutionIn(float seconds, float timeNeeded) {
    if (!answerAction) return;
    answerAction->solutionIn = seconds;
    answerAction->timeForSolution = timeNeeded;
}

void MissionContext::Answer(bool isCorrect) {
    if (std::exchange(answered, true)) return;
    if (answerAction) answerAction->is_correct = isCorrect;
    bus->Publish(GameSignals::cmd_freeze_gun_freeze);
    bus->Publish(MissionSignals::cmd_mission_playlist_question_answer_and_show_dyk, answerAction);
}

void MissionContext::AnswerAndNext(bool isCorrect) {
    const bool isFirst = !std::exchange(isShown, true);
    Answer(isCorrect);
    if (isFirst) shown();
}

void MissionContext::WhenShown(const RefTarget& owner, std::function<void()> step) {
    isShown ? step() : shown.Add(owner, std::move(step));
}

void MissionContext::AskAgain() {
    answered = isShown = false;
    shown = {};
}

}  // namespace Kelmo::App::Mission
