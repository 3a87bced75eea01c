#include "questions/answers/choice_answer.h"
#include "core/audio/audio_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(ChoiceAnswer, inject<&T::quizSessionManager>())

void ChoiceAnswer::AfterAwake() { answerDelegate = node->Find("content")->Get<IChoiceAnswerDelegate>(); }

// It stays out of sight until it appears.
void ChoiceAnswer::ApplyModel(const Ref<ChoiceAnswerModel>& model) {
    stateModel = model;
    answerDelegate->ApplyModel(model->model);
    node->scale = {0, 0, 1};
}

void ChoiceAnswer::Appear() {
    bus->Publish(AudioSignals::cmd_Sfx_Play, std::string("sfx://question-panel/answer/on-appear"));
    Animate().Append(To<&Node::scale>(*node, {1, 1, 1}, 0.3f, ease::OutBack));
}

void ChoiceAnswer::Disappear() { Animate().Append(To<&Node::scale>(*node, {0, 0, 1}, 0.2f)); }

void ChoiceAnswer::WhenClicked() {
    if (!stateModel) return;
    const Ref<ButtonModel> button = stateModel->buttonModel();
    if (!button->audioFX_clipName.empty()) bus->Publish(AudioSignals::cmd_Sfx_Play, button->audioFX_clipName);
    bus->Publish(button->command, stateModel);
    answerDelegate->WhenClicked();
}

void ChoiceAnswer::UpdateState() {
    if (!stateModel->isAnswered()) return answerDelegate->SetUnused();
    if (stateModel->state == AnsweredState::corrected) {
        if (!quizSessionManager->NoFeedback()) answerDelegate->SetMissed();
    } else if (stateModel->isCorrectlyAnswered())
        answerDelegate->SetAnsweredCorrect();
    else
        answerDelegate->SetAnsweredWrong();
}

}  // namespace Kelmo::App::Mission
