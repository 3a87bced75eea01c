// What answers on a tile have in common: how it shows that they are picked, and what became of that.
#pragma once

#include "core/behaviour_v2.h"
#include "mission/session/quiz_session_manager.h"
#include "questions/answers/choice_answer_delegate.h"
#include "questions/tiles/answer_tile.h"

namespace Kelmo::App::Mission {

class TileFace : public BehaviourV2, public IChoiceAnswerDelegate {
public:
    void SetAnsweredCorrect() override { quizSessionManager->NoFeedback() ? Tile().ShowNeutral() : Tile().ShowRight(); }
    void SetAnsweredWrong() override { quizSessionManager->NoFeedback() ? Tile().ShowNeutral() : Tile().ShowWrong(); }
    void WhenClicked() override { Tile().ShowPicked(selected = !selected); }
    void OnPointerDown() override { Tile().ShowPicked(true); }
    void OnPointerUp() override { Tile().ShowPicked(selected); }

protected:
    AnswerTile& Tile() const { return *node->Get<AnswerTile>(); }
    void Reset() {
        selected = false;
        Tile().Reset();
    }

    Ref<QuizSessionManager> quizSessionManager;  // injected by those who have a face

private:
    bool selected = false;
};

}  // namespace Kelmo::App::Mission
