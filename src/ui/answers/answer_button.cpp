#include "ui/answers/answer_button.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "ui/buttons/audio_button.h"

namespace Kelmo {

DESCRIBE(AnswerButton,
    inject<&T::colors>(),
    property<&T::button, &T::answerText, &T::audioButton, &T::sparkles>(),
    property<&T::rightMark, &T::wrongMark, &T::halo>(),
    on<&T::UpdateDisabledAnswers>(AnswerButtonSignals::cmd_ShowDisabledAnswers),
    on<&T::UpdateAnswersState>(AnswerButtonSignals::cmd_ShowAnswers),
    on<&T::UpdateCorrectedAnswers>(AnswerButtonSignals::cmd_ShowCorrectedAnswers))

void AnswerButton::AfterAwake() {
    toggle = button->Get<BevelToggle>();
    bevelAnimator = button->Get<BevelAnimator>();
    bevelSkinner = button->Get<BevelSkinner>();
    toggle->onValueChanged.Add(*this, [this](bool) { HandleToggleValueChanged(); });
    toggle->onClick.Add(*this, [this] { SendAnswer(); });
}

void AnswerButton::ApplyModel(const Ref<App::Mission::ChoiceAnswerModel>& answer) {
    model = answer;
    ResetButtonStateAndColor();
    SetIgnoreLayout(false);
    ResetPreferredWidth();
    ApplyAnswerText(answer->model->text);
    if (const Ref<IAudioButton> speaker = audioButton.Get<IAudioButton>(!answer->model->audio_url.empty()))
        speaker->ApplyModel(answer->audioModel());
}

void AnswerButton::ResetPreferredWidth() {
    node->preferred.x = -1;
    node->minimum.y = 180;
}

void AnswerButton::ResetButtonStateAndColor() {
    StopAnimations();
    pressed = false;
    toggle->SetIsOnWithoutNotify(false);
    bevelAnimator->SetState(ButtonStates::Normal, toggle->Heights().normal, 0, {});
    bevelSkinner->ApplyModel("answer_button");
    answerText->SetColor((*colors)[EKelmoColor::KelmoJRVeryDark]);
    button->scale = {1, 1, 1};
    for (const Ref<Node>& extra : {rightMark, wrongMark, halo}) extra->SetActive(false);
}

void AnswerButton::StopAnimations() {
    SafeKill(scaling);
    sparkles->Stop();
    sparkles->Clear();
}

// ---- the child picks ----

void AnswerButton::HandleToggleValueChanged() {
    pressed = !pressed;
    answerText->SetColor((*colors)[pressed ? EKelmoColor::WhitePrimary : EKelmoColor::KelmoJRVeryDark]);
}

void AnswerButton::SendAnswer() {
    if (pressed) bus->Publish(AnswerButtonSignals::SendAnswerModel, model);
}

// ---- the answer is judged ----

void AnswerButton::UpdateDisabledAnswers() {
    if (pressed) return;
    bevelAnimator->SetState(ButtonStates::Disabled, 0, 0.5f, ease::OutBack);
    answerText->SetColor((*colors)[EKelmoColor::KelmoJRDark]);
}

void AnswerButton::UpdateAnswersState() {
    if (!pressed) return bevelAnimator->SetState(ButtonStates::Disabled, 0, 0.3f, ease::OutBack);
    if (model->is_correct)
        ShowRight();
    else
        ShowWrong();
}

void AnswerButton::ShowRight() {
    toggle->SetIsOnWithoutNotify(true);
    bevelSkinner->ApplyModel("answer_button_correct");
    answerText->SetColor((*colors)[EKelmoColor::KelmoJRVeryDark]);
    bevelAnimator->SetState(ButtonStates::Normal, 18, 0.4f, ease::OutBack);
    SafeKill(scaling);
    scaling = Animate().Append(Punch<&Node::scale>(*button, {0.05f, 0.05f, 0}, 0.4f, 0, 0, ease::InOutQuad));
    rightMark->SetActive(true);
    AnimateSparkle();
}

void AnswerButton::ShowWrong() {
    toggle->SetIsOnWithoutNotify(true);
    bevelAnimator->SetState(ButtonStates::Pressed, 0, 0.25f, ease::InOutQuad);
    bevelSkinner->Image()->color = (*colors)[EKelmoColor::KelmoJRSecondaryDark];
    answerText->SetColor((*colors)[EKelmoColor::KelmoJRSecondaryDark66]);
    SafeKill(scaling);
    scaling = Animate().Append(To<&Node::scale>(*button, {0.96f, 0.96f, 1}, 0.25f, ease::InOutQuad));
    wrongMark->SetActive(true);
}

void AnswerButton::UpdateCorrectedAnswers() {
    if (pressed || !model || !model->is_correct) return;
    toggle->SetIsOnWithoutNotify(true);
    bevelSkinner->ApplyModel("answer_button_corrected");
    answerText->SetColor((*colors)[EKelmoColor::KelmoJRVeryDark]);
    bevelAnimator->SetState(ButtonStates::Normal, 18, 0.2f, ease::OutBack);
    SafeKill(scaling);
    scaling = Animate().Append(To<&Node::scale>(*button, {1.05f, 1.05f, 1}, 0.6f)).Repeat(endless, Loop::BackAndForth);
    halo->SetActive(true);
}

// The wider the answer, the more of them.
void AnswerButton::AnimateSparkle() {
    constexpr float scale = 0.96f;
    const Vec2 size = button->RealSize();
    sparkles->box = {size.x * scale * scale, size.y * scale};
    sparkles->burst = static_cast<int>(Remap(size.x, 200, 1080, 3, 11));
    sparkles->Play();
}

}  // namespace Kelmo
