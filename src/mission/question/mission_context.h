// How the screen of a question tells what the child has answered.
//
//     context->SetIsCorrect("7 · 8 = 56");
//     context->Answer(true);              // when the tick appears: from here on it counts, whatever becomes of the app
//     co_await SecondsInSight(*this, 1);
//     context->AnswerAndNext(true);       // when there is no more to see: the mission goes on
//
// The second is enough where both happen at once. What is reported later, by another tap for instance, changes nothing.
#pragma once

#include "core/bus.h"
#include "engine/objects/event.h"
#include "engine/objects/text_map.h"
#include "engine/scene/assets.h"
#include "engine/scene/geometry.h"

namespace Kelmo::App::Mission {

// The answer on its way to the server. Battles send other forms.
class AnswerActionParameters : public Object {
    DESCRIBED
public:
    Vec2 coinAnimStartPosition;  // where the coins for it fly from
    int answer_time_in_ms = 0;
    std::string question_id, answer_type;
    bool is_correct = false;
    bool is_no_feedback = false;  // the child is not told whether it was right
    bool is_skipped = false;      // it leads on like a right answer, and earns nothing
    bool had_mistakes = false;    // that the screen has refused on the way to the right answer
    std::optional<std::string> answer;  // in the child's words, where a screen tells them
    std::string extra_int_value1, extra_int_value2, extra_int_value3, extra_text_value;  // each type's own
    std::string am_i_winner;
    int is_completed = 0;  // 1 for the answer that ends the mission
    std::string post_hash;
    std::optional<float> solutionIn;  // seconds until the right answer stands there; below 0 when it has for a while
    float timeForSolution = 1.5f;     // that the child needs from then on

    bool IsCorrectOrNoFeedback() const { return is_correct || is_no_feedback; }
    bool IsPaid() const { return IsCorrectOrNoFeedback() && !is_skipped; }

    // For so many seconds nothing may cover the question, nor take its place: the child sees what was right.
    float TimeToSeeSolution() const;
    virtual std::string ToString() const;
    virtual void UpdateDictionaryWithParams(TextMap& form) const;
};

class MissionContext : public Object {
    DESCRIBED
public:
    explicit MissionContext(Ref<Bus> bus) : bus(std::move(bus)) {}  // for screens that ask nothing
    MissionContext(Ref<Bus>, std::string id, std::string answerType);

    // What there is to say beside right or wrong, before the answer.
    void SetIsCorrect(const std::string& answer);  // in the child's words
    void SetIsCorrect(std::same_as<bool> auto isCorrect) {  // exactly: literal texts would turn into truths
        if (answerAction) answerAction->is_correct = isCorrect;
    }
    void SetOptionalParameters(const std::string& int_value_1, const std::string& int_value_2 = {},
                               const std::string& int_value_3 = {}, const std::string& text_value = {});
    void SetCoinAnimationPosition(Vec2 startPosition);

    // After the report; at once, unless a screen says something else. What lights up is seen at a glance, but words
    // have to be read, and compared with the child's own.
    static constexpr float atAGlance = 1.5f, byReading = 3;
    void ShowsSolutionIn(float seconds, float timeNeeded = atAGlance);

    void Answer(bool isCorrect);
    void AnswerAndNext(bool isCorrect);

    // For who asks the questions: calls when the mission may go on, which may be at once.
    void WhenShown(const RefTarget& owner, std::function<void()> step);
    void AskAgain();

    const std::string id, answerType;  // of the question
    const Ref<AnswerActionParameters> answerAction;
    bool answered = false;

private:
    const Ref<Bus> bus;
    bool isShown = false;
    Event<> shown;
};

// Where screens that a route has opened find the context of their question.
class MissionContextChannel : public Asset {
    DESCRIBED
public:
    Ref<MissionContext> CurrentContext;
};

}  // namespace Kelmo::App::Mission
