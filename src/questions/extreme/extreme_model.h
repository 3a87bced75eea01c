// Answers that are offered again and again, until all right ones have been picked as often as they are there.
#pragma once

#include "mission/question/question_builders.h"
#include "questions/choice/game_question_models.h"
#include "questions/extreme/backend_timings.h"

namespace Kelmo::App::Mission {

class BubbleModel : public ContentStateModel {
    DESCRIBED
public:
    bool is_correct = false;
    int frequency = 0;       // how often it is still to be popped
    int active_bubbles = 0;  // on the screen
    float min_time = 4, max_time = 7;
};

class ExtremeMultiSelectQuestionModel : public Object {
    DESCRIBED
public:
    static constexpr int allLives = 3;

    std::vector<Ref<BubbleModel>> bubbles;
    Ref<ContentModel> question_text;
    std::string onboarding_type, question_type;
    int max_bubbles = Timings::BackendTimings::defaultBubbles;  // columns, each with one bubble at a time
    int Lives = allLives;
    bool IsQuestionAnsweredCorrectly = false;

    void UserAnswered(const Ref<BubbleModel>&);  // once the bubble has counted itself off
    bool IsAllAnswered() const { return GetSumFrequencyAnswersOfType(true) == 0; }
    std::vector<Ref<BubbleModel>> GetAnswersOfType(bool isCorrect) const;
    int GetSumFrequencyAnswersOfType(bool isCorrect) const;

private:
    void PopAnIncorrectAnwer();
};

class ExtremeMultiSelectQuestionModelBuilder : public Object {
    DESCRIBED
public:
    Ref<ExtremeMultiSelectQuestionModel> Build(const Ref<BubblePopperModel>&);
    Ref<ExtremeMultiSelectQuestionModel> Build(const Json& question);

private:
    Ref<ExtremeMultiSelectQuestionModel> Build(const Ref<BubblePopperModel>&, const Timings::BackendTimings&);

    Ref<IModelizer> modelizer;
    Ref<AnswersBuilder> answersBuilder;
    Ref<QuestionTextBuilder> questionTextBuilder;
};

}  // namespace Kelmo::App::Mission
