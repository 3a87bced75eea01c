#include "mission/question/did_you_know_model.h"

namespace Kelmo::App::Mission {

DESCRIBE(DidYouKnowModel, singleton(), constructor<T, Ref<IModelizer>>())

void DidYouKnowModel::SetAnswer(const Json& question, bool isCorrect, bool isLast) {
    SetJsonQuestion(question);
    isCorrectAnswer = isCorrect;
    isLastQuestion = isLast;
    opensChest = canPlayMiniGame = false;
}

bool DidYouKnowModel::ShowDyk() const {
    const DYKShowStatus after = dykLite->DykShowStatus();
    return after == DYKShowStatus::Always || isCorrectAnswer == (after == DYKShowStatus::Correct);
}

bool DidYouKnowModel::IsReason() const {
    return !isCorrectAnswer && dykLite->DykShowStatus() == DYKShowStatus::Incorrect;
}

}  // namespace Kelmo::App::Mission
