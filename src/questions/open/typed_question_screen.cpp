#include "questions/open/typed_question_screen.h"
#include "core/signals/keyboard_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "questions/open/open_answer_panel.h"
#include "ui/keyboard/keyboard.h"

namespace Kelmo::App::Mission {

DESCRIBE(TypedQuestionScreen,
    property<&T::inputField, &T::bottomLayout, &T::bottomPadding, &T::buttonAnswer, &T::audioButton>(),
    property<&T::missionContextChannel>())

void TypedQuestionScreen::OnEnabled() {
    inputField->ended.Add(*this, [this](const std::string& text, InputField::End reason) { OnEndEdit(text, reason); });
    if (HasOwnKeyboard()) bus->Publish(KeyboardSignals::cmd_Create, inputField);
}

void TypedQuestionScreen::OnDisabled() {
    if (inputField) inputField->ended.Remove(*this);
    bus->Publish(KeyboardSignals::cmd_Hide);
}

Ref<ContentModel> TypedQuestionScreen::Begin(const Ref<QuestionLite>& question, const Ref<OpenQuestionModel>& open) {
    context = missionContextChannel->CurrentContext;
    openQuestionModel = open;
    bus->Publish(KeyboardSignals::cmd_ClearStringBuilder);
    inputField->isReadOnly = HasOwnKeyboard();
    inputField->SetValue("");
    inputField->hint->text = babel->GetText("Type your answer");

    const auto confirm = Make<ButtonModel>();
    confirm->SetCommand(SignalsOpenQuestion::cmd_Answer_Button_Click);
    confirm->image = (*imageSet)[ImagesEnum::CorrectvinkChunky];
    confirm->audioFX_clipName = ButtonModel::FORWARD_AUDIO;
    buttonAnswer->ApplyModel(confirm);
    buttonAnswer->Button()->SetInteractable(true);

    const Ref<ContentModel> words = questionTextBuilder->Build(question);
    audioButton->ApplyModel({.clip = words->audio_url_clip});
    audioButton->Play();
    return words;
}

// ---- the keyboard ----

// The field keeps the focus whatever else is touched, and so the keyboard stays up.
void TypedQuestionScreen::ShowKeyboard() {
    showKeyboard = true;
    ShouldBlockDeselect(true);
    inputField->Focus();
    buttonAnswer->node->SetActive(!HasOwnKeyboard());
    if (HasOwnKeyboard()) bus->Publish(KeyboardSignals::cmd_Show);
}

void TypedQuestionScreen::GoOn() {
    if (showKeyboard) ShowKeyboard();
}

void TypedQuestionScreen::HideKeyboard() {
    showKeyboard = false;
    ShouldBlockDeselect(false);
    inputField->Blur();
    bus->Publish(KeyboardSignals::cmd_Hide);
}

void TypedQuestionScreen::OnUpdate(float) {
    if (!showKeyboard) return;
    if (HasOwnKeyboard()) return MakeRoomForKeyboard(Keyboard::HeightOn(node->stage));
    OnKeyboardHeightChanged(static_cast<int>(node->stage.keyboard.height));
}

void TypedQuestionScreen::OnKeyboardHeightChanged(int pixels) {
    MakeRoomForKeyboard(std::nearbyint(static_cast<float>(pixels) / node->stage.screen.PixelsPerUnit()));
}

void TypedQuestionScreen::MakeRoomForKeyboard(float height) {
    const float needed = bottomPadding + height / bottomLayout->ToStage().Scale().y;
    if (height > 0) MakeRoom(needed, needed);
}

void TypedQuestionScreen::MakeRoom(float least, float preferred) {
    if (std::exchange(room, preferred) == preferred) return;
    SafeKill(movement);
    movement = Animate()
        .Append(To<&Node::preferred, &Vec2::y>(*bottomLayout, preferred, 0.5f, ease::OutBack))
        .Join(To<&Node::minimum, &Vec2::y>(*bottomLayout, least, 0.5f, ease::OutBack));
}

// ---- the answer ----

void TypedQuestionScreen::OnEndEdit(const std::string&, InputField::End reason) {
    if (reason == InputField::End::Done) buttonAnswer->WhenClicked();
}

bool TypedQuestionScreen::Judge(const std::string& answer) {
    logger->Debug("OnUserAnswered: {0}", answer);
    inputField->isReadOnly = true;
    buttonAnswer->Button()->SetInteractable(false);
    showKeyboard = false;
    ShouldBlockDeselect(false);
    inputField->Blur();  // real keys are for what follows
    return openQuestionModel->UserAnswered(answer);
}

void TypedQuestionScreen::Report(const std::string& answer, bool isCorrect) {
    bus->Publish(KeyboardSignals::cmd_ClearStringBuilder);
    context->SetIsCorrect(answer);
    context->AnswerAndNext(isCorrect);
}

}  // namespace Kelmo::App::Mission
