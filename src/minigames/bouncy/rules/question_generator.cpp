#include "minigames/bouncy/rules/question_generator.h"

#include "engine/objects/random.h"

namespace Kelmo::BouncySums {

void MultiplicationQuestionGenerator::LoadQuestions(BouncySumsGameModel& model) {
    ResetDifficulty();
    fullList.clear();
    for (const int table : model.Filters())
        for (int times = 1; times <= 10; ++times)
            fullList.push_back(
                Make<BouncySumsQuestion>(times, table, table, MultiplicationGameModel::GetScore(table, times)));
    std::ranges::sort(fullList, {}, [](const Ref<BouncySumsQuestion>& question) { return question->score; });
    currentList = fullList;
}

void MultiplicationQuestionGenerator::ResetQuestions() {
    wrongQuestions.clear();
    currentList.clear();
}

Ref<BouncySumsQuestion> MultiplicationQuestionGenerator::GetQuestion() {
    if (showWrongAnswers > 0) {
        --showWrongAnswers;
    } else if (!wrongQuestions.empty()) {
        const Ref<BouncySumsQuestion> again = wrongQuestions.front();
        wrongQuestions.pop_front();
        return again;
    }
    if (fullList.empty()) {
        SmartLogger::GetLogger<MultiplicationQuestionGenerator>().Error("Full List is empty");
        return nullptr;
    }
    if (currentList.empty()) currentList = fullList;
    const auto place = currentList.begin() + PlaceToDrawFrom();
    const Ref<BouncySumsQuestion> drawn = *place;
    currentList.erase(place);
    return drawn;
}

// Somewhere in the third of what is left that belongs to the level.
int MultiplicationQuestionGenerator::PlaceToDrawFrom() const {
    const int count = static_cast<int>(currentList.size());
    if (count <= NumberOfDifficultLevels) return Random::Below(count);
    const int third = (count + 1) / NumberOfDifficultLevels, first = currentDifficultyLevel * third;
    return first + Random::Below(currentDifficultyLevel == NumberOfDifficultLevels - 1 ? count - first : third);
}

void MultiplicationQuestionGenerator::AnsweredIncorrect(const Ref<BouncySumsQuestion>& question) {
    if (std::exchange(lastWrongQuestion, question) == question) return;
    if (showWrongAnswers == 0) showWrongAnswers = 2;
    wrongQuestions.push_back(question);
    currentDifficultyLevel = std::max(currentDifficultyLevel - 1, 0);
}

}  // namespace Kelmo::BouncySums
