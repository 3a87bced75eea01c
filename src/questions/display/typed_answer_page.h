// On a wide screen, a typed answer stands on the card of its question: the picture at the left, and beside it the
// question with the field below. So question, field and keys lie under each other. Upright, the field has a place of
// its own, and tablets show the picture above the question.
#pragma once

#include "core/behaviour_v2.h"
#include "questions/display/question_page.h"
#include "questions/display/question_text.h"

namespace Kelmo::App::Mission {

class TypedAnswerPage : public BehaviourV2 {
    DESCRIBED
public:
    void Compose(bool isTyped);  // before the question is shown
    void FitCard();              // once it is known whether there is a picture

private:
    void AfterAwake() override;
    void OnResized() override;
    void SetMargins();
    bool IsPictureBesideWords() const;

    Ref<Node> asked, mascot, frame, besidePicture, picture, image, choice, answer;
    Ref<QuestionText> question;
    bool isTablet = false, isTyped = false, isComposed = false;
    Edges aroundPage, aroundCard, aroundWords;
};

}  // namespace Kelmo::App::Mission
