// The child says its answer, the server judges the recording, and after the last attempt the screen reports once. A
// child who cannot be heard may skip the question.
#pragma once

#include "mission/question/mission_screen.h"
#include "mission/question/question_builders.h"
#include "net/device/android_permissions_manager.h"
#include "questions/display/question_image.h"
#include "questions/display/question_page.h"
#include "questions/display/question_text.h"
#include "questions/speech/speech_api.h"
#include "questions/speech/speech_kelmo.h"
#include "questions/speech/speech_panels.h"
#include "ui/scroll/smooth_scroller.h"

namespace Kelmo::App::Mission {

class SpeechToTextQuestionScreen : public BehaviourV2, public IMissionScreen {
    DESCRIBED
public:
    static constexpr int RECORDING_TIMEOUT = 29;  // seconds

    void ApplyModel(const Payload& question, const Ref<MissionContext>&) override;
    void OnReadyToStart();
    void ToggleRecording();
    void OnResult(const std::string& json);

    void AnimationEnableRecording();
    void OnTryAgainClicked();
    void OnClickedSettingsButton();
    void OnSkipClicked();
    void OpenAndroidSettingsMenu() { device->OpenAppSettings(); }

private:
    void AfterAwake() override { apiManager = node->Add<SpeechToTextAPIManager>(); }
    void OnDisabled() override;
    void OnResized() override;
    void GoOn();
    void Abandon();  // all that is under way

    void ShowPicture();
    void ShowQuestion(bool isAloud);
    void ScrollDown(float delay);

    void ChooseMicrophone();
    void StartAudioRecording();
    void StopAudioRecording();
    Ref<AudioClip> RecordedAnswer();
    void Upload(const AudioClip&);
    void ShowError(const ErrorModalModel&, bool offersSkip);

    void FeedbackTimeline(bool correct);
    void ChangeToRetryState();
    void OnQuestionComplete(bool correct);
    void After(float seconds, std::function<void()> step);  // in place of the one that waits

    Ref<SpeechToTextModelBuilder> modelBuilder;
    Ref<QuestionTextBuilder> questionTextBuilder;
    Ref<QuestionImageBuilder> questionImageBuilder;
    Ref<QuestionMediasBuilder> questionMediasBuilder;
    Ref<IModelizer> modelizer;
    Ref<OnboardingManager> onboardingManager;
    Ref<AndroidPermissionsManager> permissions;
    Ref<Device> device;
    Ref<SpeechToTextAPIManager> apiManager;

    Ref<QuestionText> questionText;
    Ref<QuestionImage> questionImage;
    Ref<Node> imageArea, noImageSpacer, bottomSpacer;
    Ref<QuestionPage> page;
    Ref<SpeechToTextWordToRepeat> wordToRepeat;
    Ref<SpeechToTextAnswerPanel> answerPanel;
    Ref<SpeechToTextOnboardingManager> onboarding;
    Ref<SpeechToTextErrorModal> errorModal;
    Ref<SmoothScrollerManager> smoothScroller;

    Json data;
    Ref<SpeechToTextModel> model;
    Ref<MissionContext> context;
    std::string microphoneName = "Built-in Microphone";
    bool recording = false;
    int mishaps = 0;  // in this question
    std::optional<bool> verdict;  // that the child has yet to hear to its end
    bool isUploading = false, wasInterrupted = false;
    Ref<Sequence> nextStep;
};

}  // namespace Kelmo::App::Mission
