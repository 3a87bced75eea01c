#include "questions/open/open_answer_panel.h"
#include "core/signals/keyboard_signals.h"
#include "core/signals/mission_signals.h"
#include "engine/canvas/groups.h"
#include "engine/scene/setting.h"
#include "ui/buttons/contracts.h"

namespace Kelmo::App::Mission {

DESCRIBE(OpenAnswerPanel,
    inject<&T::babel, &T::quizSessionManager, &T::extraFeatures>(),
    property<&T::btnAnswer, &T::fieldOffsetter, &T::customKeyboardDisplacement>(),
    property<&T::answerInput, &T::preferredAnswer, &T::preferredAnswerGO, &T::scrollTarget>(),
    property<&T::rightMark, &T::wrongMark>(),
    property<&T::ux_correct, &T::ux_incorrect, &T::ux_default>(),
    on<&T::OnUserAnswered>(KeyboardSignals::cmd_Submit, SignalsOpenQuestion::cmd_Answer_Button_Click),
    on<&T::SetTextInInputField>(KeyboardSignals::cmd_SetTextInInputField),
    on<&T::OnHideInput>("cmd://live-battle/header/answer/time/up"),
    on<&T::GoOn>(MissionSignals::cmd_question_go_on),
    on<&T::WhenKeyboardShown>(KeyboardSignals::cmd_Show))

static constexpr Color white{1, 1, 1, 1}, ink{0, 0.16f, 0.22f, 1};

void OpenAnswerPanel::AfterAwake() {
    answerInput->ended.Add(*this, [this](const std::string&, InputField::End end) {
        if (end == InputField::End::Done) OnUserAnswered();
    });
    fieldOffsetter->onFieldOffsetChange.Add(*this, [this] { OnFieldOffsetChange(); });
}

// ---- the keyboard ----

void OpenAnswerPanel::OnEnabled() {
    const bool isOwn = extraFeatures->EnableCustomKeyboard();
    btnAnswer->SetActive(!isOwn);
    if (!isOwn) return;
    bus->Publish(KeyboardSignals::cmd_Create, answerInput);
    ChooseKeys();  // a new screen gets its first question before it is switched on
}

void OpenAnswerPanel::ChooseKeys() {
    bus->Publish(KeyboardSignals::cmd_SetNumeric, answerInput->content == InputField::Content::DecimalNumber);
}

void OpenAnswerPanel::OnDisabled() { bus->Publish(KeyboardSignals::cmd_Hide); }

// What it has covered is there again, and Kelmo with it.
void OpenAnswerPanel::OnHideInput() {
    customKeyboardDisplacement->GiveBack();
    ShouldBlockDeselect(false);
    answerInput->Blur();
    if (extraFeatures->EnableCustomKeyboard()) bus->Publish(KeyboardSignals::cmd_Hide);
}

void OpenAnswerPanel::PutKeyboardAway() {
    if (!customKeyboardDisplacement->node->IsActive()) return;
    customKeyboardDisplacement->GiveBack();
    bus->Publish(KeyboardSignals::cmd_Hide);
}

void OpenAnswerPanel::WhenKeyboardShown() {
    if (model && !model->isAnswered) customKeyboardDisplacement->MakeRoom();
}

void OpenAnswerPanel::SetTextInInputField(const std::string& text) {
    if (model && !model->isAnswered) answerInput->SetValue(text);
}

void OpenAnswerPanel::OnFieldOffsetChange() {
    if (fieldOffsetter->SelectedField)
        bus->Publish(SignalsOpenQuestion::cmd_Update_Scroller_Target, node->Children().back());
}

// ---- a new question ----

void OpenAnswerPanel::ApplyModel(const Payload& question, const Ref<MissionContext>& answered) {
    context = answered;
    model = question.As<Ref<OpenQuestionModel>>();
    preferredAnswerGO->SetActive(false);
    answerInput->content = model->WantsNumber() ? InputField::Content::DecimalNumber : InputField::Content::Standard;
    ChooseKeys();
    ResetField();
}

void OpenAnswerPanel::ResetField() {
    const bool isOwn = extraFeatures->EnableCustomKeyboard();
    if (isOwn) bus->Publish(KeyboardSignals::cmd_ClearStringBuilder);  // the last question may have gone unanswered
    if (isOwn) customKeyboardDisplacement->MakeRoom();
    answerInput->isReadOnly = isOwn;
    ShouldBlockDeselect(isOwn);
    answerInput->SetValue("");
    answerInput->hint->text = babel->GetText("Type your answer here");
    node->Get<CanvasGroup>()->blocksTouches = true;
    btnAnswer->Get<IButton>()->SetInteractable(true);
    rightMark->SetActive(false);
    wrongMark->SetActive(false);
    PaintField(white, ink);
    answerInput->Blur();  // it is the start of editing that calls the keyboard
    answerInput->Focus();
}

void OpenAnswerPanel::GoOn() {
    if (!model || model->isAnswered) return;
    answerInput->Blur();
    answerInput->Focus();
}

void OpenAnswerPanel::PaintField(Color background, Color text) {
    answerInput->node->Get<Picture>()->color = background;
    answerInput->shown->color = text;
}

// ---- the answer ----

void OpenAnswerPanel::OnUserAnswered() {
    const std::string answer = answerInput->Value();
    if (!model->IsAnswer(answer) || model->isAnswered) return;
    logger->Debug("OnUserAnswered: {0}", answer);
    answerInput->isReadOnly = true;
    btnAnswer->Get<IButton>()->SetInteractable(false);
    const bool isCorrect = model->UserAnswered(answer);
    if (quizSessionManager->NoFeedback())
        PaintField(ux_default->track, white);
    else
        ShowResult(isCorrect);
    bus->Publish(KeyboardSignals::cmd_ClearStringBuilder);
    OnHideInput();
    node->Get<CanvasGroup>()->blocksTouches = false;  // a tap on the field would call the keyboard back
    context->SetIsCorrect(answer);
    context->AnswerAndNext(isCorrect);
}

void OpenAnswerPanel::ShowResult(bool isCorrect) {
    bus->Publish(KeyboardSignals::cmd_SetSubmitState, isCorrect);
    PaintField((isCorrect ? ux_correct : ux_incorrect)->panel, ink);
    (isCorrect ? rightMark : wrongMark)->SetActive(true);
    if (model->isPreferredAnswered) return;
    constexpr float timeToScroll = 0.5f;
    context->ShowsSolutionIn(timeToScroll, MissionContext::byReading);
    preferredAnswer->text = model->preferred;
    preferredAnswerGO->SetActive(true);
    bus->Publish(SignalsOpenQuestion::cmd_Update_Scroller_Target, scrollTarget);
}

}  // namespace Kelmo::App::Mission
