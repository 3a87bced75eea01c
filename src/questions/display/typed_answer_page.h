// On a wide screen, a typed answer stands on the card of its question: the picture at the left, and beside it the
// question with the field below. So question, field and keys lie under each other. When the keys have gone, the card
// stands in the middle, no lower than before, with Kelmo beside it. Upright, the field has a place of its own, and tablets
// show the picture above the question.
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
    bool IsOnItsSide() const;
    void FillHeight(bool);  // of the page, or only what the question needs, and at least what the keys leave
    float HeightAboveKeys() const;
    bool IsPictureBesideWords() const;

    Ref<Node> asked, frame, besidePicture, picture, image, choice, answer;
    Ref<QuestionMascot> mascot;
    Ref<QuestionText> question;
    bool isTablet = false, isTyped = false, isComposed = false;
    Edges aroundPage, aroundCard, aroundWords;
    float shareOfHeight = 0;  // of the question, where the answer has a place of its own
};

}  // namespace Kelmo::App::Mission
