#include "questions/open/open_no_feedback_screen.h"
#include "core/signals/keyboard_signals.h"
#include "core/signals/mission_signals.h"
#include "engine/scene/setting.h"
#include "questions/open/open_answer_panel.h"

namespace Kelmo::App::Mission {

DESCRIBE(QuestionTypeScreenOpenNoFeedback, extends<TypedQuestionScreen>(),
    inject<&T::openQuestionBuilder, &T::questionTextBuilder, &T::questionImageBuilder>(),
    inject<&T::babel, &T::imageSet, &T::extraFeatures>(),
    child<&T::card>("frame"), child<&T::text>(), child<&T::picture>(), child<&T::image>(),
    applies<&T::ApplyModel>(),
    on<&T::SetTextInInputField>(KeyboardSignals::cmd_SetTextInInputField),
    on<&T::OnUserAnswered>(KeyboardSignals::cmd_Submit, SignalsOpenQuestion::cmd_Answer_Button_Click),
    on<&T::GoOn>(MissionSignals::cmd_question_go_on))

void QuestionTypeScreenOpenNoFeedback::ApplyModel(const Ref<OpenNoFeedbackQuestionModel>& model) {
    text->ApplyModel(*Begin(model, openQuestionBuilder->Build(*model)), nullptr);
    const Ref<ContentModel> shown = questionImageBuilder->Build(model);
    const bool hasPicture = bool(shown->image_url_sprite);
    picture->SetActive(hasPicture);
    if (hasPicture) image->ApplyModel(*shown);
    card->FitCard();
    ChooseKeys();
    ShowKeyboard();
}

// A new screen gets its first question before it is switched on, and the keyboard begins with letters.
void QuestionTypeScreenOpenNoFeedback::OnEnabled() {
    TypedQuestionScreen::OnEnabled();
    ChooseKeys();
}

void QuestionTypeScreenOpenNoFeedback::ChooseKeys() {
    bus->Publish(KeyboardSignals::cmd_SetNumeric, openQuestionModel && openQuestionModel->WantsNumber());
}

void QuestionTypeScreenOpenNoFeedback::SetTextInInputField(const std::string& typed) {
    if (showKeyboard) inputField->SetValue(typed);
}

void QuestionTypeScreenOpenNoFeedback::OnUserAnswered() {
    const std::string answer = inputField->Value();
    if (openQuestionModel->IsAnswer(answer) && !openQuestionModel->isAnswered) Report(answer, Judge(answer));
}

}  // namespace Kelmo::App::Mission
