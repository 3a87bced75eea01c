// A question whose answer is typed: which forms count, and which of them is the one to learn.
#pragma once

#include "questions/choice/question_models.h"

#include <span>

namespace Kelmo::App::Mission {

class OpenAnswerModel : public Object {
    DESCRIBED
public:
    std::string answer;
    bool is_correct = false;
    bool is_preferred = false;
    int display_order = 0;
};

class OpenQuestionModel : public Object {
    DESCRIBED
public:
    bool IsAnswer(std::string_view typed) const;      // and no key that was touched in passing
    bool UserAnswered(std::string_view givenAnswer);  // whether it counts
    Ref<OpenAnswerModel> PreferredForm() const;       // the one that is marked, or else the first; null without any
    bool WantsNumber() const;

    std::vector<Ref<OpenAnswerModel>> answers;
    bool isAnswered = false;
    bool isPreferredAnswered = false;
    std::string preferred;  // once it has been answered
};

class OpenQuestionModelBuilder : public Object {
    DESCRIBED
public:
    Ref<OpenQuestionModel> Build(const Json& question);
    Ref<OpenQuestionModel> Build(const BasicTextAnswerQuestionOpenModel& question) { return Build(question.answers); }
    Ref<OpenQuestionModel> Build(const OpenNoFeedbackQuestionModel& question) { return Build(question.answers); }
    static Ref<OpenQuestionModel> Build(std::span<const Ref<AnswerLite>>);
};

}  // namespace Kelmo::App::Mission
