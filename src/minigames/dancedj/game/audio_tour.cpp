#include "minigames/dancedj/game/audio_tour.h"

#include "core/audio/audio_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::DanceDJ {

DESCRIBE(AudioController,
    property<&T::questionData>(),
    on<&T::PlayNextAnswerAudio>(AudioSignals::cmd_Clip_FinishedPlaying),
    on<&T::StopPlayNextAnswerAudioWithDelay>(SignalsDanceDJ::cmd_Spotlight_Interrupt),
    on<&T::ReplayHighlight>(SignalsDanceDJ::cmd_Spotlight_Repeat))
DESCRIBE(AnswerSpotLight,
    property<&T::dataObject, &T::answerBoxes>(),
    on<&T::PointSpotlightAt>(SignalsDanceDJ::cmd_Spotlight_Point),
    on<&T::ResetSpotlight>(SignalsDanceDJ::cmd_Spotlight_Stop))
DESCRIBE(ReplayAudioButton,
    property<&T::questionData>(),
    child<&T::button>("replay-button"), child<&T::speaker>("replay-speaker"),
    on<&T::EnableButton>(SignalsDanceDJ::cmd_Spotlight_Done),
    on<&T::ToggleButtonState>(SignalsDanceDJ::cmd_Toggle_Button_State))

void AudioController::AfterAwake() {
    questionData->startQuizEvent.Add(*this, [this] { OnStartQuiz(); });
    questionData->disableDanceDJEvent.Add(*this, [this] { ResetMusicVolume(); });
}

void AudioController::Play(const SoundVariants& sounds) { bus->Publish(AudioSignals::cmd_Sfx_Play, sounds.Any()); }
void AudioController::StartMusic() { bus->Publish(AudioSignals::cmd_Music_Play, SignalsDanceDJ::music); }
void AudioController::ResumeMusic() { bus->Publish(AudioSignals::cmd_Music_Resume, 0.1f); }
void AudioController::ResetMusicVolume() { bus->Publish(AudioSignals::cmd_Set_Music_ResetVolume); }

void AudioController::PauseMusic() {
    bus->Publish(AudioSignals::cmd_Music_Pause, AudioPauseModel{SignalsDanceDJ::music});
}

// ---- the tour ----

void AudioController::OnStartQuiz() {
    StopAudio();
    CreateAudioListForQuestionAndAnswers();
    bus->DelayedPublish(SignalsDanceDJ::cmd_Toggle_Button_State, !questionAudioClips.empty());
    sequence = Animate().Wait(questionData->questionAudioClip ? 0 : 2).Call([this] { ReplayHighlight(); });
}

void AudioController::CreateAudioListForQuestionAndAnswers() {
    questionAudioClips.clear();
    if (questionData->questionAudioClip) questionAudioClips.push_back({questionData->questionAudioClip, {}});
    for (int i = 0; i < std::ssize(questionData->answers); ++i)
        if (const Ref<AudioClip>& clip = questionData->answers[i].audioClip) questionAudioClips.push_back({clip, i});
}

void AudioController::ReplayHighlight() {
    indexInAnswerClips = 0;
    shouldPlayAudioQuestionAndAnswer = true;
    PlayNextAnswerAudio();
}

void AudioController::PlayNextAnswerAudio() {
    if (!shouldPlayAudioQuestionAndAnswer) return;
    if (indexInAnswerClips == questionAudioClips.size()) {
        StopAudio();
        bus->Publish(SignalsDanceDJ::cmd_Spotlight_Stop);
        return bus->Publish(SignalsDanceDJ::cmd_Spotlight_Done);
    }
    const auto [clip, answer] = questionAudioClips[indexInAnswerClips];
    IncreaseIndexAnswerClip();
    bus->Publish(AudioSignals::cmd_Set_Music_LowerVolume, 0.4f);
    if (answer) bus->Publish(SignalsDanceDJ::cmd_Spotlight_Point, *answer);
    bus->Publish(AudioSignals::cmd_Clip_Play, clip);
    bus->Publish(AudioSignals::cmd_Clip_ListenForEndOfClip);
}

void AudioController::StopPlayNextAnswerAudioWithDelay() {
    StopAudio();
    if (questionAudioClips.empty()) return;
    bus->Publish(AudioSignals::cmd_Clip_Stop);
    bus->Publish(SignalsDanceDJ::cmd_Spotlight_Stop);
}

void AudioController::StopAudio() {
    SafeKill(sequence);
    shouldPlayAudioQuestionAndAnswer = false;
    ResetMusicVolume();
}

// ---- the spotlight ----

void AnswerSpotLight::AfterAwake() {
    initialPosition = node->LocalPosition();
    for (Submesh& beam : node->Get<MeshRenderer>()->submeshes) beam.material.isTwoSided = true;  // it gets mirrored
}

void AnswerSpotLight::PointSpotlightAt(int index) {
    if (index < std::ssize(answerBoxes)) lit = answerBoxes[index];
}

void AnswerSpotLight::ResetSpotlight() {
    lit = nullptr;
    node->SetLocalPosition(initialPosition);
}

void AnswerSpotLight::OnLateUpdate(float) {
    if (!lit) return;
    const WorldCamera& camera = *dataObject->camera.Lock();
    const Vec3 sleeve = lit->StagePosition(), toEye = camera.node->StagePosition() - sleeve;
    const float size = lit->scale.x;
    node->scale = {camera.WorldToViewport(sleeve).x < 0.5f ? size : -size, size, size};
    node->SetStagePosition(sleeve + toEye.Normalized() * (nearer * size));  // its ring then lies round the sleeve
}

// ---- the button ----

void ReplayAudioButton::AfterAwake() {
    AddModelCollider(*button).isTrigger = true;
    questionData->startQuizEvent.Add(*this, [this] { PutReplayButtonInStartPosition(); });
}

void ReplayAudioButton::PutReplayButtonInStartPosition() {
    SafeKill(motion);
    button->position.y = downValue;
    canPress = false;
}

void ReplayAudioButton::Pressed() {
    if (!canPress) return;
    SetUp(false);
    bus->Publish(SignalsDanceDJ::cmd_Spotlight_Repeat);
}

void ReplayAudioButton::SetUp(bool isUp) {
    SafeKill(motion);
    motion = Animate(EndsWhen::SwitchedOff)
                 .Append(To<&Node::position, &Vec2::y>(*button, isUp ? 0 : downValue, 0.2f, ease::InOutBounce));
    canPress = isUp;
}

}  // namespace Kelmo::App::DanceDJ
