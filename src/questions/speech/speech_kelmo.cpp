#include "questions/speech/speech_kelmo.h"
#include "core/audio/audio_signals.h"
#include "engine/objects/random.h"
#include "engine/scene/setting.h"
#include "questions/speech/speech_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(SpeechToTextAnimationHandler,
    property<&T::still>(),
    on<&T::ResetUI>(SpeechToTextSignals::cmd_ResetUI),
    on<&T::Hide>(SpeechToTextSignals::cmd_HideAnimation),
    on<&T::Listen>(SpeechToTextSignals::anim_Listening),
    on<&T::StopListening>(SpeechToTextSignals::anim_StopListening),
    on<&T::ShowButton>(SpeechToTextSignals::anim_ShowButton),
    on<&T::LookAtInput>(SpeechToTextSignals::anim_LookingAtInput),
    on<&T::Cheer>(SpeechToTextSignals::anim_CorrectFeedback),
    on<&T::Regret>(SpeechToTextSignals::anim_IncorrectFeedback),
    on<&T::Stand>(SpeechToTextSignals::anim_TryAgain))
DESCRIBE(SpeechToTextOnboardingManager,
    inject<&T::babel, &T::onboardingManager>(),
    property<&T::lesson, &T::start>(),
    on<&T::OnStart>(SpeechToTextSignals::cmd_OnboardingStart))

// ---- beside the button ----

void SpeechToTextAnimationHandler::AfterAwake() {
    skeleton = node->Get<SkeletonGraphic>();
    skeleton->completed.Add(*this, [this](const Playback& played) { OnComplete(played); });
}

void SpeechToTextAnimationHandler::Move(bool moves) {
    skeleton->showsParts = moves;
    still->SetActive(!moves);
}

void SpeechToTextAnimationHandler::SetAnimation(const std::string& name) {
    Move(true);
    logger->Debug("Set animation: {0}", name);
    skeleton->SetAnimation(name);
    skeleton->Update(0);
}

void SpeechToTextAnimationHandler::AddAnimation(const std::string& name, Plays plays) {
    logger->Debug("Add animation: {0}", name);
    skeleton->AddAnimation(name, plays);
}

void SpeechToTextAnimationHandler::OnComplete(const Playback& played) {
    logger->Debug("Complete Event fired: {0}", played.name);
    if (played.name != AnimationStates::SHOW_BUTTON) return;
    Hide();
    bus->Publish(SpeechToTextSignals::cmd_EnableRecordButton);
}

void SpeechToTextAnimationHandler::ResetUI() {
    Stand();
    Hide();
}

void SpeechToTextAnimationHandler::Listen() {
    SetAnimation(AnimationStates::LISTENING_ENTRY_STEM + std::to_string(1 + Random::Below(3)));
    AddAnimation(AnimationStates::LISTENING, Plays::InALoop);
}

void SpeechToTextAnimationHandler::StopListening() {
    SetAnimation(AnimationStates::HIDE_BUTTON);
    AddAnimation(AnimationStates::LOOKING_AT_INPUT, Plays::Once);
}

// ---- the first time ----

void SpeechToTextOnboardingManager::AfterAwake() {
    lesson->completed.Add(*this, [this](const Playback&) { start->SetActive(true); });
    lesson->fired.Add(*this, [this](const SkeletonEvent& event) {
        logger->Debug("Event fired: {0}", event.name);
        bus->Publish(AudioSignals::cmd_Sfx_Play, FormatText("sfx://speech-to-text-question/{0}", event.name));
    });
}

void SpeechToTextOnboardingManager::ApplyModel(const std::string& type) {
    onboarding_type = type;
    node->SetActive(true);
    node->Get<OnboardingQT>()->ApplyModel({.title = babel->GetText("Say your answer into the phone"),
                                           .button_text = babel->GetText("Start speaking!"),
                                           .button_command = std::string(SpeechToTextSignals::cmd_OnboardingStart)});
    start->SetActive(false);
    lesson->SetAnimation("Onboarding", Plays::InALoop);
    node->SetActive(onboardingManager->NeedsOnboarding(type));
    bus->Publish(SpeechToTextSignals::cmd_DisableRecordButton, true);
}

void SpeechToTextOnboardingManager::OnStart() {
    onboardingManager->OnOnboardingDone(onboarding_type);
    node->SetActive(false);
    bus->Publish(SpeechToTextSignals::cmd_ReadyToStart);
}

}  // namespace Kelmo::App::Mission
