#include "questions/speech/speech_panels.h"
#include "core/audio/audio_signals.h"
#include "engine/scene/setting.h"
#include "questions/speech/speech_signals.h"
#include "ui/buttons/button_for.h"
#include "ui/modals/spoken_line.h"

namespace Kelmo::App::Mission {

DESCRIBE(SpeechToTextWordToRepeat,
    property<&T::textContainer, &T::audioButtonContainer, &T::text, &T::audioButton>(),
    on<&T::OnAudioClipFinished>(AudioSignals::cmd_Clip_FinishedPlaying),
    on<&T::OnRecordingStarted>(SpeechToTextSignals::cmd_StartRecording),
    on<&T::OnRecordingStopped>(SpeechToTextSignals::cmd_StoppedRecording))
DESCRIBE(SpeechToTextAnswerPanel,
    inject<&T::babel>(),
    property<&T::recordButtonHolder, &T::recordButton, &T::recordIcon, &T::stopIcon, &T::blockingLayer>(),
    property<&T::tryAgain, &T::tryAgainText>(),
    on<&T::DisableRecordButton>(SpeechToTextSignals::cmd_DisableRecordButton))
DESCRIBE(SpeechToTextErrorModal,
    inject<&T::babel, &T::localeManager>(),
    property<&T::errorText, &T::button, &T::skipButton, &T::listener, &T::asked>())

// ---- the word ----

void SpeechToTextWordToRepeat::ApplyModel(const ContentModel& model, std::function<void()> onPlay,
                                          std::function<void()> onFinished) {
    const bool hasText = !model.text.empty();
    text->text = model.text;
    textContainer->SetActive(hasText);
    audioButtonContainer->flexible.x = hasText ? 0 : 1;
    isDue = model.audio_url_clip != nullptr;
    audioButtonContainer->SetActive(isDue);
    if (!isDue) return;
    audioButton->onPlayCallback = std::move(onPlay);
    audioButton->onFinishedCallback = std::move(onFinished);
    audioButton->ApplyModel({.audio_url = model.audio_url, .clip = model.audio_url_clip});
    audioButton->SetInteractable(true);
    bus->DelayedPublish(AudioSignals::cmd_Clip_ListenForEndOfClip);
}

// All speakers stop at this command, so the word begins a frame later.
void SpeechToTextWordToRepeat::OnAudioClipFinished() {
    if (!std::exchange(isDue, false)) return;
    ExecuteInNextFrame([this] {
        if (audioButton->Interactable()) audioButton->Play();
    });
}

void SpeechToTextWordToRepeat::OnRecordingStarted() {
    isDue = false;
    audioButton->SetInteractable(false);
}

// ---- the button ----

void SpeechToTextAnswerPanel::AfterAwake() {
    tryAgainText->text = babel->GetText("Try again");
    ResetState();
}

void SpeechToTextAnswerPanel::ResetState() {
    ShowIcon(recordIcon);
    blockingLayer->catchesTouches = true;
}

void SpeechToTextAnswerPanel::SwapButtonSprite() { ShowIcon(shownIcon == recordIcon ? stopIcon : recordIcon); }

void SpeechToTextAnswerPanel::ShowIcon(const Ref<Sprite>& icon) {
    const auto model = Make<ButtonModel>();
    model->SetCommand(SpeechToTextSignals::cmd_RecordButtonClick);
    model->image = shownIcon = icon;
    recordButton->ApplyModel(model);
    tryAgain->SetActive(false);
}

void SpeechToTextAnswerPanel::EnableRecordButton() {
    if (!recordButtonHolder->IsActive()) logger->Debug("Enabling record button");
    recordButtonHolder->SetActive(true);
    blockingLayer->catchesTouches = false;
}

void SpeechToTextAnswerPanel::DisableRecordButton(bool hide) {
    blockingLayer->catchesTouches = true;
    if (!hide) return;
    recordButtonHolder->SetActive(false);
    logger->Debug("Disabling record button");
}

// ---- the sheet ----

void SpeechToTextErrorModal::ApplyModel(const ErrorModalModel& model, bool offersSkip) {
    const auto fill = [this](TheButton& filled, std::string_view text, const Command<>& command) {
        filled.ApplyModel(ButtonFor(babel->GetText(text), command));
    };
    node->SetActive(true);
    errorText->text = babel->GetText(model.errorText);
    fill(*button, model.btnText, model.btnCommand);
    skipButton->node->SetActive(offersSkip);
    if (offersSkip) fill(*skipButton, "Skip", SpeechToTextSignals::cmd_Skip);
    if (!model.line.empty()) SpeakLine(model.line, *node, *bus, *localeManager);
}

// On a short screen, Kelmo would stand on what is to be said.
void SpeechToTextErrorModal::ShowListenerWhereHeFits() {
    listener->SetActive(!listener->Bounds().Overlaps(asked->Bounds()));
}

}  // namespace Kelmo::App::Mission
