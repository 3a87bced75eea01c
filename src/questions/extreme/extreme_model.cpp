#include "questions/extreme/extreme_model.h"
#include "engine/objects/random.h"

namespace Kelmo::App::Mission {

using Timings::BackendTimings;

DESCRIBE(BubbleModel)
DESCRIBE(ExtremeMultiSelectQuestionModel)
DESCRIBE(ExtremeMultiSelectQuestionModelBuilder,
    singleton(), inject<&T::modelizer, &T::answersBuilder, &T::questionTextBuilder>())

void ExtremeMultiSelectQuestionModel::UserAnswered(const Ref<BubbleModel>& bubble) {
    if (std::ranges::find(bubbles, bubble) == bubbles.end()) return;
    if (!bubble->is_correct) {
        --Lives;
        return;
    }
    IsQuestionAnsweredCorrectly = IsAllAnswered();
    if (!IsQuestionAnsweredCorrectly) PopAnIncorrectAnwer();
}

std::vector<Ref<BubbleModel>> ExtremeMultiSelectQuestionModel::GetAnswersOfType(bool isCorrect) const {
    std::vector<Ref<BubbleModel>> answers = bubbles;
    std::erase_if(answers, [&](const Ref<BubbleModel>& answer) { return answer->is_correct != isCorrect; });
    return answers;
}

int ExtremeMultiSelectQuestionModel::GetSumFrequencyAnswersOfType(bool isCorrect) const {
    int sum = 0;
    for (const Ref<BubbleModel>& answer : GetAnswersOfType(isCorrect)) sum += answer->frequency;
    return sum;
}

// So that the wrong answers to come do not outnumber the right ones. Each keeps those on the screen, and one more.
void ExtremeMultiSelectQuestionModel::PopAnIncorrectAnwer() {
    std::vector<Ref<BubbleModel>> wrong = GetAnswersOfType(false);
    int surplus = GetSumFrequencyAnswersOfType(false) - GetSumFrequencyAnswersOfType(true);
    while (surplus-- > 0) {
        std::erase_if(wrong, [](const Ref<BubbleModel>& one) { return one->frequency <= one->active_bubbles + 1; });
        if (wrong.empty()) return;
        --wrong[Random::Below(static_cast<int>(wrong.size()))]->frequency;
    }
}

Ref<ExtremeMultiSelectQuestionModel> ExtremeMultiSelectQuestionModelBuilder::Build(const Ref<BubblePopperModel>& data) {
    return Build(data, *Make<BackendTimings>());
}

Ref<ExtremeMultiSelectQuestionModel> ExtremeMultiSelectQuestionModelBuilder::Build(const Json& question) {
    return Build(modelizer->Modelize<BubblePopperModel>(question), *modelizer->Modelize<BackendTimings>(question));
}

Ref<ExtremeMultiSelectQuestionModel> ExtremeMultiSelectQuestionModelBuilder::Build(const Ref<BubblePopperModel>& data,
                                                                                   const BackendTimings& timings) {
    const auto game = Make<ExtremeMultiSelectQuestionModel>();
    game->question_text = questionTextBuilder->Build(data);
    game->onboarding_type = data->onboarding_type;
    game->question_type = data->question_type;
    if (data->max_bubbles > 0) game->max_bubbles = data->max_bubbles;

    const auto answers = Make<AnswersLite>();
    answers->answers = data->answers;
    for (const Ref<ContentModel>& content : answersBuilder->Build(answers)) {
        const AnswerLite& answer = *data->answers[game->bubbles.size()];
        const auto bubble = Make<BubbleModel>();
        bubble->model = content;
        bubble->is_correct = answer.is_correct;
        bubble->frequency = std::max(answer.frequency, 0);
        bubble->min_time = timings.min_time;
        bubble->max_time = timings.max_time;
        game->bubbles.push_back(bubble);
    }
    return game;
}

}  // namespace Kelmo::App::Mission
