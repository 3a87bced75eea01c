// A typed answer that is handed in without a word on whether it was right.
#pragma once

#include "questions/display/question_image.h"
#include "questions/display/question_card_text.h"
#include "questions/display/typed_answer_card.h"
#include "questions/open/typed_question_screen.h"

namespace Kelmo::App::Mission {

class QuestionTypeScreenOpenNoFeedback : public TypedQuestionScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<OpenNoFeedbackQuestionModel>&);
    void SetTextInInputField(const std::string& text);
    void OnUserAnswered();

private:
    void OnEnabled() override;
    void ChooseKeys();  // a number pad for numbers

    Ref<QuestionImageBuilder> questionImageBuilder;
    Ref<QuestionCardText> text;
    Ref<Node> picture;
    Ref<QuestionImage> image;
    Ref<TypedAnswerCard> card;
};

}  // namespace Kelmo::App::Mission
