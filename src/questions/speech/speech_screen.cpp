#include "questions/speech/speech_screen.h"
#include "core/audio/audio_signals.h"
#include "core/signals/game_signals.h"
#include "core/signals/mission_signals.h"
#include "core/utilities/extensions.h"
#include "engine/objects/parse_json.h"
#include "engine/scene/setting.h"
#include "engine/sound/microphone.h"
#include "questions/speech/mu_law.h"
#include "questions/speech/speech_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(SpeechToTextQuestionScreen,
    inject<&T::modelBuilder, &T::questionTextBuilder, &T::questionImageBuilder, &T::questionMediasBuilder>(),
    inject<&T::modelizer, &T::onboardingManager, &T::permissions, &T::device>(),
    child<&T::questionText>("question"), child<&T::questionImage>("image"), child<&T::wordToRepeat>(),
    child<&T::answerPanel>(), child<&T::onboarding>(), child<&T::errorModal>(), child<&T::smoothScroller>("view"),
    child<&T::page>(),
    property<&T::imageArea, &T::noImageSpacer, &T::bottomSpacer>(),
    on<&T::OnReadyToStart>(SpeechToTextSignals::cmd_ReadyToStart),
    on<&T::ToggleRecording>(SpeechToTextSignals::cmd_RecordButtonClick),
    on<&T::OnResult>(SpeechToTextSignals::cmd_Result),
    on<&T::AnimationEnableRecording>(SpeechToTextSignals::cmd_EnableRecordButton),
    on<&T::OnTryAgainClicked>(SpeechToTextSignals::cmd_TryAgain),
    on<&T::OnClickedSettingsButton>(SpeechToTextSignals::cmd_OpenSettings),
    on<&T::OnSkipClicked>(SpeechToTextSignals::cmd_Skip),
    on<&T::GoOn>(MissionSignals::cmd_question_go_on))

static constexpr int recordingRate = 44100;
static constexpr float feedbackDelay = 0.7f;
static constexpr float shortestAnswer = 0.6f;  // in seconds; whoever stops sooner has tapped twice

static constexpr ErrorModalModel retryMessage{
    "Oops, we didn't quite get that. Check the volume of your microphone and/or speak out more loudly", "Try again",
    SpeechToTextSignals::cmd_TryAgain, "not-understood"};
static constexpr ErrorModalModel permissionMessage{"To play this quiz we need your permission to record audio",
                                                   "Settings", SpeechToTextSignals::cmd_OpenSettings};

// ---- a new question ----

void SpeechToTextQuestionScreen::ApplyModel(const Payload& question, const Ref<MissionContext>& given) {
    Abandon();
    ChooseMicrophone();
    bottomSpacer->SetActive(false);
    errorModal->node->SetActive(false);
    smoothScroller->ResetContentAnchor();
    bus->Publish(SpeechToTextSignals::cmd_ResetUI);

    context = given;
    data = question.As<Json>();
    model = modelBuilder->Build(data);
    mishaps = 0;
    wasInterrupted = false;
    verdict.reset();
    answerPanel->ResetState();
    ShowPicture();
    ScrollDown(0.5f);

    if (!onboardingManager->NeedsOnboarding(model->onboarding_type)) {
        onboarding->node->SetActive(false);
        return OnReadyToStart();
    }
    ShowQuestion(false);
    onboarding->ApplyModel(model->onboarding_type);
}

void SpeechToTextQuestionScreen::OnReadyToStart() { ShowQuestion(true); }

void SpeechToTextQuestionScreen::ShowPicture() {
    const Ref<Sprite> picture = questionImageBuilder->Build(data)->image_url_sprite;
    imageArea->SetActive(picture != nullptr);
    if (picture) questionImage->ApplyModel(picture);
    OnResized();
}

void SpeechToTextQuestionScreen::OnResized() {
    noImageSpacer->SetActive(!imageArea->IsSwitchedOn() && !page->IsRow());
}

void SpeechToTextQuestionScreen::ShowQuestion(bool isAloud) {
    const Ref<ContentModel> text = questionTextBuilder->Build(data);
    if (!isAloud) text->audio_url_clip = nullptr;
    questionText->ApplyModel(*text);
    answerPanel->EnableRecordButton();

    const QuestionMediasBuilder::Contents words = questionMediasBuilder->Build(data);
    wordToRepeat->node->SetActive(!model->isOpenSpeech() && !words.empty());
    if (!wordToRepeat->node->IsActive()) return;
    if (!isAloud) words.front()->audio_url_clip = nullptr;
    wordToRepeat->ApplyModel(*words.front(),
                             [this] { bus->Publish(SpeechToTextSignals::cmd_DisableRecordButton, false); },
                             [this] { AnimationEnableRecording(); });
}

void SpeechToTextQuestionScreen::ScrollDown(float delay) {
    smoothScroller->SetNewTargetRectAfterDelayAndSpeed(bottomSpacer, delay,
                                                       QuestionsScrollerConstants::QUESTION_SCROLL_SPEED);
}

void SpeechToTextQuestionScreen::OnDisabled() {
    wasInterrupted = recording || isUploading || nextStep;
    Abandon();
}

// A verdict is told from its beginning, and what the child was saying it says once more.
void SpeechToTextQuestionScreen::GoOn() {
    if (!std::exchange(wasInterrupted, false) || !context) return;
    if (context->answered) return context->AnswerAndNext(false);  // only that the mission goes on was missing
    verdict ? FeedbackTimeline(*verdict) : ChangeToRetryState();
}

void SpeechToTextQuestionScreen::Abandon() {
    SafeKill(nextStep);
    isUploading = false;
    apiManager->Cancel();
    if (!std::exchange(recording, false)) return;
    node->stage.Shared<Microphone>().Stop();
    bus->Publish(SpeechToTextSignals::cmd_StoppedRecording);
}

// ---- recording ----

void SpeechToTextQuestionScreen::ChooseMicrophone() {
    const std::vector<std::string> names = node->stage.Shared<Microphone>().Devices();
    if (names.empty()) return;
    microphoneName = names.front();
    logger->Debug("Using microphone with name: {0}", microphoneName);
}

void SpeechToTextQuestionScreen::ToggleRecording() {
    if (recording) return StopAudioRecording();
    const auto start = Guarded(*this, [this] {
        logger->Debug("Microphone permission granted");
        if (IsRunning() && !recording) StartAudioRecording();
    });
    if (permissions->IsPermitted(Permission::RecordAudio)) return start();
    logger->Debug("Requesting microphone permission");
    const auto refuse = Guarded(*this, [this] {
        logger->Debug("Microphone permission not granted");
        ShowError(permissionMessage, true);
    });
    permissions->RequestPermission(Permission::RecordAudio, start, refuse, refuse);
}

void SpeechToTextQuestionScreen::StartAudioRecording() {
    ChooseMicrophone();
    Microphone& microphone = node->stage.Shared<Microphone>();
    if (microphone.Devices().empty() || !microphone.Start(microphoneName, RECORDING_TIMEOUT + 1, recordingRate))
        return ShowError(retryMessage, true);
    recording = true;
    bus->Publish(AudioSignals::cmd_Clip_Stop);  // or the question would be recorded with the answer
    answerPanel->EnableRecordButton();  // the word may have begun since the tap, and keeps fingers off it
    answerPanel->SwapButtonSprite();
    After(RECORDING_TIMEOUT, [this] { ToggleRecording(); });
    bus->Publish(SpeechToTextSignals::anim_Listening);
    bus->Publish(SpeechToTextSignals::cmd_StartRecording);
}

void SpeechToTextQuestionScreen::StopAudioRecording() {
    recording = false;
    node->stage.Shared<Microphone>().Stop();
    SafeKill(nextStep);
    const Ref<AudioClip> clip = RecordedAnswer();

    bus->Publish(GameSignals::cmd_freeze_gun_freeze);
    bottomSpacer->SetActive(true);
    ScrollDown(0.2f);
    answerPanel->SwapButtonSprite();
    bus->Publish(SpeechToTextSignals::cmd_DisableRecordButton, true);
    bus->Publish(SpeechToTextSignals::cmd_StoppedRecording);
    bus->Publish(SpeechToTextSignals::anim_StopListening);
    clip ? Upload(*clip) : ShowError(retryMessage, false);
}

// Null when it is too short: the beginning of an answer would be judged as a wrong one.
Ref<AudioClip> SpeechToTextQuestionScreen::RecordedAnswer() {
    const Microphone& microphone = node->stage.Shared<Microphone>();
    const long count = microphone.Position();
    if (count < shortestAnswer * recordingRate) return nullptr;
    Samples samples = microphone.Recording();
    samples.values.resize(samples.format.count = count);
    return Make<AudioClip>(microphoneName, std::move(samples));
}

void SpeechToTextQuestionScreen::Upload(const AudioClip& clip) {
    bus->Publish(SpeechToTextSignals::cmd_ShowWaitingBubble);
    isUploading = true;
    const auto show = [this](const Json& reply) {
        bus->Publish(SpeechToTextSignals::cmd_HideWaitingBubble);
        bus->Publish(SpeechToTextSignals::cmd_Result, ToText(reply));
    };
    const auto fail = [this](int, const Json&) {
        isUploading = false;
        ShowError(retryMessage, true);
    };
    apiManager->PostAudio(*model, MuLaw::ConvertToByteArray(clip), show, fail);
}

// ---- when it has not worked ----

// What speaking louder may mend is tried once more before the child is offered to skip.
void SpeechToTextQuestionScreen::ShowError(const ErrorModalModel& message, bool offersSkip) {
    bus->Publish(SpeechToTextSignals::cmd_ResetUI);
    bus->Publish(SpeechToTextSignals::cmd_DisableRecordButton, true);
    bus->Publish(GameSignals::cmd_freeze_gun_unfreeze);
    errorModal->ApplyModel(message, ++mishaps > 1 || offersSkip);
}

void SpeechToTextQuestionScreen::AnimationEnableRecording() {
    const bool isBusy = isUploading || nextStep || errorModal->node->IsActive();
    if (!isBusy && !context->answered) answerPanel->EnableRecordButton();
}

void SpeechToTextQuestionScreen::OnTryAgainClicked() {
    bus->Publish(AudioSignals::cmd_Clip_Stop);  // or its last words would be recorded with the answer
    bus->Publish(SpeechToTextSignals::anim_ShowButton);
    errorModal->node->SetActive(false);
}

void SpeechToTextQuestionScreen::OnClickedSettingsButton() {
    OnTryAgainClicked();
    OpenAndroidSettingsMenu();
}

// It counts as answered, or the question would come back and the mission never end. But it earns nothing.
void SpeechToTextQuestionScreen::OnSkipClicked() {
    errorModal->node->SetActive(false);
    bus->Publish(AudioSignals::cmd_Clip_Stop);  // or it would still be asked to say it again
    context->answerAction->is_skipped = true;
    OnQuestionComplete(true);
    bus->Publish(SpeechToTextSignals::cmd_ShowCorrectFeedback, model->answer());
}

// ---- the verdict ----

void SpeechToTextQuestionScreen::OnResult(const std::string& json) {
    isUploading = false;
    const auto result = modelizer->Modelize<SpeechRecognitionResultModel>(ParseJson(json));
    if (result) std::erase(result->all_responses, nullptr);
    if (!result || result->all_responses.empty()) return ShowError(retryMessage, false);
    const bool correct = model->UserAnswered(*result);
    verdict = correct;
    bus->Publish(SpeechToTextSignals::cmd_ShowSpokenAnswer, result->Understood());
    After(feedbackDelay, [this, correct] { FeedbackTimeline(correct); });
}

void SpeechToTextQuestionScreen::FeedbackTimeline(bool correct) {
    bus->Publish(correct ? SpeechToTextSignals::anim_CorrectFeedback : SpeechToTextSignals::anim_IncorrectFeedback);
    bus->Publish(SpeechToTextSignals::cmd_HideSpokenAnswer);
    bus->Publish(SpeechToTextSignals::cmd_ShowAnswerFeedback, correct);
    if (!correct && !model->hasUsedAllAttempts()) return After(feedbackDelay, [this] { ChangeToRetryState(); });
    OnQuestionComplete(correct);
    if (!correct || (model->isOpenSpeech() && !model->isPreferredAnswer))
        bus->Publish(SpeechToTextSignals::cmd_ShowCorrectFeedback, model->answer());
}

void SpeechToTextQuestionScreen::ChangeToRetryState() {
    verdict.reset();
    bus->Publish(SpeechToTextSignals::anim_TryAgain);
    answerPanel->ResetState();
    answerPanel->ShowRetryFeedback();
    bus->Publish(SpeechToTextSignals::cmd_ResetUI);
    bus->Publish(GameSignals::cmd_freeze_gun_unfreeze);
    bus->Publish(SpeechToTextSignals::anim_ShowButton);
}

void SpeechToTextQuestionScreen::OnQuestionComplete(bool correct) {
    if (model->may_send_extra_data)
        context->SetOptionalParameters(std::to_string(model->attempts), std::to_string(model->speech_api_results_count),
                                       model->speech_api_use_hint ? "1" : "0", model->attemptHistory());
    context->SetIsCorrect(model->answer());
    const Vec2 size = node->RealSize();
    context->SetCoinAnimationPosition({size.x / 2 - 200, size.y - 200});
    bus->Publish(GameSignals::cmd_freeze_gun_unfreeze);
    context->Answer(correct);
    After(correct ? 0 : 1, [this, correct] {
        After(1.25f, [this] { bus->Publish(SpeechToTextSignals::cmd_HideAnimation); });
        if (!correct) context->ShowsSolutionIn(-1);
        context->AnswerAndNext(correct);
    });
}

void SpeechToTextQuestionScreen::After(float seconds, std::function<void()> step) {
    SafeKill(nextStep);
    nextStep = Animate().Wait(seconds).Call(std::move(step));
}

}  // namespace Kelmo::App::Mission
