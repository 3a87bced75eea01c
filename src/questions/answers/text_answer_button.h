// An answer in words.
#pragma once

#include "core/builders/laizy_component.h"
#include "mission/session/quiz_session_manager.h"
#include "questions/answers/choice_answer_delegate.h"
#include "ui/answers/answer_tile.h"

namespace Kelmo::App::Mission {

class TextAnswerButton : public BehaviourV2, public IChoiceAnswerDelegate {
    DESCRIBED
public:
    void ApplyModel(const Ref<ContentModel>&) override;
    void SetAnsweredCorrect() override;
    void SetAnsweredWrong() override;
    void WhenClicked() override;
    int GetFontSize() const override { return noFontSize; }  // the words have the size that suits their length
    void SetFontSize(int) override {}
    void OnPointerDown() override { Tile().ShowPicked(true); }
    void OnPointerUp() override { Tile().ShowPicked(selected); }

private:
    AnswerTile& Tile() const { return *node->Get<AnswerTile>(); }

    Ref<QuizSessionManager> quizSessionManager;
    LaizyComponent audioButton;
    bool selected = false;
};

}  // namespace Kelmo::App::Mission
