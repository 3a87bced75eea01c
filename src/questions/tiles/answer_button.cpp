#include "questions/tiles/answer_button.h"
#include "engine/scene/setting.h"
#include "ui/buttons/audio_button.h"

namespace Kelmo {

DESCRIBE(AnswerButton,
    property<&T::tile, &T::audioButton>(),
    on<&T::UpdateDisabledAnswers>(AnswerButtonSignals::cmd_ShowDisabledAnswers),
    on<&T::UpdateAnswersState>(AnswerButtonSignals::cmd_ShowAnswers),
    on<&T::UpdateCorrectedAnswers>(AnswerButtonSignals::cmd_ShowCorrectedAnswers))

void AnswerButton::AfterAwake() {
    toggle = tile->node->Get<BevelToggle>();
    toggle->onValueChanged.Add(*this, [this](bool) { HandleToggleValueChanged(); });
    toggle->onClick.Add(*this, [this] { SendAnswer(); });
}

void AnswerButton::ApplyModel(const Ref<App::Mission::ChoiceAnswerModel>& answer) {
    model = answer;
    ResetButtonStateAndColor();
    ApplyAnswerText(answer->model->text);
    const bool isNew = !audioButton.Instance();
    const Ref<IAudioButton> speaker = audioButton.Get<IAudioButton>(!answer->model->audio_url.empty());
    if (!speaker) return;
    speaker->ApplyModel(answer->audioModel());
    if (isNew)
        audioButton.Instance()->Get<BevelToggle>()->onValueChanged.Add(*this, [this](bool on) { tile->ShowHeard(on); });
}

void AnswerButton::ResetButtonStateAndColor() {
    pressed = false;
    toggle->SetIsOnWithoutNotify(false);
    tile->Reset();
}

// ---- the child picks ----

void AnswerButton::HandleToggleValueChanged() {
    pressed = !pressed;
    tile->ShowPicked(pressed);
}

void AnswerButton::SendAnswer() {
    if (pressed) bus->Publish(AnswerButtonSignals::SendAnswerModel, model);
}

// ---- the answer is judged ----

void AnswerButton::UpdateDisabledAnswers() {
    if (!pressed) tile->ShowUnused(0.5f);
}

void AnswerButton::UpdateAnswersState() {
    if (!pressed) return tile->ShowUnused(0.3f);
    if (model->is_correct)
        tile->ShowRight();
    else
        tile->ShowWrong();
}

void AnswerButton::UpdateCorrectedAnswers() {
    if (!pressed && model && model->is_correct) tile->ShowMissed();
}

}  // namespace Kelmo
