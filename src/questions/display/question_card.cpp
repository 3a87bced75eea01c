#include "questions/display/question_card.h"
#include "engine/scene/setting.h"
#include "questions/display/question_card_text.h"
#include "questions/video/select_question_signals.h"

namespace Kelmo {

DESCRIBE(QuestionCard,
    property<&T::textComponent, &T::audioButton, &T::audioOnlyButton>(),
    property<&T::textAndAudioContainer, &T::overflowContainer>(),
    on<&T::SkipVideo>(SelectQuestionSignals::cmd_Stop_Video))

void QuestionCard::ApplyModel(const App::Mission::ContentModel& model) {
    SkipVideo();  // of the question before, which may still be read
    const bool hasText = !model.text.empty();
    const bool hasAudio = bool(model.audio_url_clip);
    node->SetActive(hasText || hasAudio);
    textAndAudioContainer->SetActive(hasText);
    if (!hasText) overflowContainer->SetActive(false);
    if (const Ref<QuestionCardText> text = textComponent.Get<QuestionCardText>(hasText))
        text->ApplyModel(model, hasAudio ? overflowContainer : nullptr);
    Speak(audioButton, model, hasAudio && hasText);
    Speak(audioOnlyButton, model, hasAudio && !hasText);
    skipPlayVideo = false;
}

void QuestionCard::Speak(LaizyComponent& speaker, const App::Mission::ContentModel& model, bool isShown) {
    const Ref<AudioButtonBevel> button = speaker.Get<AudioButtonBevel>(isShown);
    if (!button) return;
    button->ApplyModel({.clip = model.audio_url_clip, .skin_code = "ux_audio_button"});
    button->onFinishedCallback = [this] { PlayVideo(); };
    button->Play();
}

// Once, after the question has been read for the first time.
void QuestionCard::PlayVideo() {
    if (!std::exchange(skipPlayVideo, true)) bus->Publish(SelectQuestionSignals::cmd_Play_Video);
}

}  // namespace Kelmo
