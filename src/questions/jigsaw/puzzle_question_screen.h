// A question and its jigsaw. There is nothing to get wrong.
#pragma once

#include "core/i18n/babel.h"
#include "questions/display/question_mascot.h"
#include "questions/display/question_text.h"
#include "questions/jigsaw/puzzle_game.h"

namespace Kelmo::App::Mission {

class PuzzleQuestionScreen : public BehaviourV2, public IMissionScreen {
    DESCRIBED
public:
    void ApplyModel(const Payload& question, const Ref<MissionContext>&) override;

private:
    Ref<QuestionTextBuilder> questionTextBuilder;
    Ref<PuzzleModelBuilder> puzzleModelBuilder;
    Ref<Babel> babel;
    Ref<QuestionMascot> mascot;
    Ref<QuestionText> question;
    Ref<PuzzleGame> game;
};

}  // namespace Kelmo::App::Mission
