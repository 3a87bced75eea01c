// A typed answer that is handed in without a word on whether it was right.
#pragma once

#include "questions/display/question_card_text.h"
#include "questions/open/typed_question_screen.h"

namespace Kelmo::App::Mission {

class QuestionTypeScreenOpenNoFeedback : public TypedQuestionScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<OpenNoFeedbackQuestionModel>&);
    void SetTextInInputField(const std::string& text);
    void OnUserAnswered();

private:
    Ref<QuestionCardText> text;
};

}  // namespace Kelmo::App::Mission
