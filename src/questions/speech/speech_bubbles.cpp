#include "questions/speech/speech_bubbles.h"
#include "engine/scene/setting.h"
#include "questions/speech/speech_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(SpokenBubble, property<&T::text, &T::face, &T::tailFace, &T::tick, &T::cross>())
DESCRIBE(SpeechToTextRecordedAnswerBubble,
    property<&T::waiting, &T::spokenAnswer, &T::answerFeedback, &T::correctAnswer>(),
    property<&T::correctSkin, &T::incorrectSkin>(),
    on<&T::ResetUI>(SpeechToTextSignals::cmd_ResetUI),
    on<&T::ShowWaiting>(SpeechToTextSignals::cmd_ShowWaitingBubble),
    on<&T::HideWaiting>(SpeechToTextSignals::cmd_HideWaitingBubble),
    on<&T::ShowSpokenAnswer>(SpeechToTextSignals::cmd_ShowSpokenAnswer),
    on<&T::HideSpokenAnswer>(SpeechToTextSignals::cmd_HideSpokenAnswer),
    on<&T::ShowAnswerFeedback>(SpeechToTextSignals::cmd_ShowAnswerFeedback),
    on<&T::HideAnswerFeedback>(SpeechToTextSignals::cmd_HideAnswerFeedback),
    on<&T::ShowCorrectFeedback>(SpeechToTextSignals::cmd_ShowCorrectFeedback),
    on<&T::HideCorrectFeedback>(SpeechToTextSignals::cmd_HideCorrectFeedback))

void SpokenBubble::Show(const std::string& words) {
    text->text = words;
    node->SetActive(true);
    node->scale = {0.85f, 0.85f, 1};
    Animate(EndsWhen::SwitchedOff).Append(To<&Node::scale>(*node, {1, 1, 1}, 0.25f, ease::OutBack));
}

void SpokenBubble::ApplySkin(const SkinModel& skin, bool isCorrect) {
    face->color = tailFace->color = skin.panel;
    text->color = skin.button_text;
    tick->SetActive(isCorrect);
    cross->SetActive(!isCorrect);
}

void SpeechToTextRecordedAnswerBubble::OnEnabled() {
    ResetUI();
    correctAnswer->ApplySkin(*correctSkin, true);
}

void SpeechToTextRecordedAnswerBubble::ResetUI() {
    for (const Ref<SpokenBubble>& bubble : {waiting, spokenAnswer, answerFeedback, correctAnswer}) bubble->Hide();
    answer.clear();
}

void SpeechToTextRecordedAnswerBubble::ShowSpokenAnswer(const std::string& understood) {
    answer = understood;
    spokenAnswer->Show(answer);
}

void SpeechToTextRecordedAnswerBubble::ShowAnswerFeedback(bool isCorrect) {
    answerFeedback->ApplySkin(isCorrect ? *correctSkin : *incorrectSkin, isCorrect);
    answerFeedback->Show(answer);
}

}  // namespace Kelmo::App::Mission
