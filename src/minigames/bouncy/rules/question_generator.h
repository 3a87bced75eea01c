// The order of the sums: easy, middling and hard in turn, and a wrong one again after two others.
#pragma once

#include "minigames/bouncy/rules/game_models.h"

namespace Kelmo::BouncySums {

class MultiplicationQuestionGenerator {
public:
    static constexpr int NumberOfDifficultLevels = 3;

    void LoadQuestions(BouncySumsGameModel&);
    void ResetQuestions();
    Ref<BouncySumsQuestion> GetQuestion();  // null when none have been loaded

    void AnsweredIncorrect(const Ref<BouncySumsQuestion>&);
    void AnsweredCorrect() { currentDifficultyLevel = (currentDifficultyLevel + 1) % NumberOfDifficultLevels; }
    void ResetDifficulty() { currentDifficultyLevel = 0; }

private:
    int PlaceToDrawFrom() const;

    std::vector<Ref<BouncySumsQuestion>> fullList, currentList;  // all, and those still to draw; the easiest first
    std::deque<Ref<BouncySumsQuestion>> wrongQuestions;
    Ref<BouncySumsQuestion> lastWrongQuestion;
    int currentDifficultyLevel = 0;
    int showWrongAnswers = 0;  // draws until the wrong ones come back
};

}  // namespace Kelmo::BouncySums
