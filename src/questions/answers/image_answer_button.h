// An answer that is a picture, or a word on a colour of its own.
#pragma once

#include "core/builders/laizy_component.h"
#include "engine/drawing/picture.h"
#include "mission/session/quiz_session_manager.h"
#include "questions/answers/choice_answer_delegate.h"
#include "ui/answers/answer_tile.h"

namespace Kelmo::App::Mission {

class ImageAnswerButton : public BehaviourV2, public IChoiceAnswerDelegate {
    DESCRIBED
public:
    void ApplyModel(const Ref<ContentModel>&) override;
    void SetAnsweredCorrect() override;
    void SetAnsweredWrong() override;
    void WhenClicked() override;
    int GetFontSize() const override;
    void SetFontSize(int) override;
    void OnPointerDown() override;
    void OnPointerUp() override { Tile().ShowPicked(selected); }

private:
    AnswerTile& Tile() const { return *node->Get<AnswerTile>(); }
    void ShowWord();
    void ShowPicture();

    Ref<QuizSessionManager> quizSessionManager;
    LaizyComponent audioButton;
    Ref<Picture> ground, image;
    Ref<Text> answerText;
    Ref<ContentModel> model;
    bool selected = false;
};

}  // namespace Kelmo::App::Mission
