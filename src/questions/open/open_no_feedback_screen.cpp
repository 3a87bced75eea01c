#include "questions/open/open_no_feedback_screen.h"
#include "core/signals/keyboard_signals.h"
#include "engine/scene/setting.h"
#include "questions/open/open_answer_panel.h"

namespace Kelmo::App::Mission {

DESCRIBE(QuestionTypeScreenOpenNoFeedback, extends<TypedQuestionScreen>(),
    inject<&T::openQuestionBuilder, &T::questionTextBuilder, &T::babel, &T::imageSet, &T::extraFeatures>(),
    child<&T::text>(),
    applies<&T::ApplyModel>(),
    on<&T::SetTextInInputField>(KeyboardSignals::cmd_SetTextInInputField),
    on<&T::OnUserAnswered>(KeyboardSignals::cmd_Submit, SignalsOpenQuestion::cmd_Answer_Button_Click))

void QuestionTypeScreenOpenNoFeedback::ApplyModel(const Ref<OpenNoFeedbackQuestionModel>& model) {
    text->ApplyModel(*Begin(model, openQuestionBuilder->Build(*model)), nullptr);
    ShowKeyboard();
}

void QuestionTypeScreenOpenNoFeedback::SetTextInInputField(const std::string& typed) {
    if (showKeyboard) inputField->SetValue(typed);
}

void QuestionTypeScreenOpenNoFeedback::OnUserAnswered() {
    const std::string answer = inputField->Value();
    if (!answer.empty() && !openQuestionModel->isAnswered) Report(answer, Judge(answer));
}

}  // namespace Kelmo::App::Mission
