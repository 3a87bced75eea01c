#include "junior/behaviours/performing_behaviours.h"
#include "core/utilities/extensions.h"
#include "engine/sound/audio_clips.h"
#include "junior/actions/emotion_action_controller.h"
#include "junior/actions/move_action_controller.h"
#include "junior/audio/audio_controller.h"
#include "junior/elements/element_mapper_controller.h"
#include "junior/elements/taps.h"

namespace Kelmo::Junior {

DESCRIBE(PlayMusicBehaviour, extends<ElementBehaviour>())
DESCRIBE(AttractBehaviour, extends<ElementBehaviour>(), json<&T::state>())
DESCRIBE(PerformingBehaviour, extends<ElementBehaviour>())
DESCRIBE(MoveToMusicAndDanceBehaviour, extends<PerformingBehaviour>())
DESCRIBE(MoveToAndPlayEmotionBehaviour, extends<PerformingBehaviour>())

static auto Dancers(const ElementMapperController& elements) {
    return elements.GetActiveBehavioursOfType<MoveToMusicAndDanceBehaviour>(EBehaviourId::MoveToMusicAndDance);
}

static auto Admirers(const ElementMapperController& elements) {
    return elements.GetActiveBehavioursOfType<MoveToAndPlayEmotionBehaviour>(EBehaviourId::MoveToAndPlayEmotion);
}

// ---- music ----

void PlayMusicBehaviour::OnCreated() {
    Listen(Element().OnInteractedWith, &PlayMusicBehaviour::RequestBehaviour);
    Listen(Use<AudioController>().OnStopAudioRequested, &PlayMusicBehaviour::FallSilent);
}

// For a game or a film: nobody is to go on dancing to nothing.
void PlayMusicBehaviour::FallSilent() {
    if (isPlaying) Completed(Interrupted);
}

void PlayMusicBehaviour::StartBehaviour() {
    const IMusicPlayer* const player = Element().Model().As<IMusicPlayer>();
    if (!player) {
        Log().Error("Model is not a Music Player");
        return Completed(Interrupted);
    }
    isPlaying = true;
    Element().Taps().PushTapHandler<&PlayMusicBehaviour::CompleteBehaviour>(*this);
    if (const Ref<AudioClip> music = node->stage.Shared<AudioClips>().Find(player->MusicClip)) {
        Use<AudioController>().StopBackgroundMusic();
        Use<AudioController>().PlaySFX(this, music, nullptr, true);
    } else {
        Log().Error("MusicClip not available");
    }
    for (const auto& dancer : Dancers(Use<ElementMapperController>())) dancer->RequestIdleDancing(Element());
    Element().Look().Show(player->MusicOnSprite);
    StartSquish();
}

void PlayMusicBehaviour::OnBehaviourStopped() {
    if (!std::exchange(isPlaying, false)) return;
    const IMusicPlayer& player = *Element().Model().As<IMusicPlayer>();
    StopSquish();
    Element().Taps().RemoveTapHandler<&PlayMusicBehaviour::CompleteBehaviour>(*this);
    Use<AudioController>().StartBackgroundMusic();
    for (const auto& dancer : Dancers(Use<ElementMapperController>())) dancer->StopIdleDancing();
    Use<AudioController>().StopSpecificAudio(this, node->stage.Shared<AudioClips>().Find(player.MusicClip),
                                             EAudioType::SFX);
    Element().Look().Show(player.MusicOffSprite);
}

void PlayMusicBehaviour::StartSquish() {
    playSequence = Animate()
                       .Append(To<&Node::scale>(*node, {1.15f, 0.85f, 1}, 0.1f))
                       .Append(Element().ScaleTo(1, 0.15f))
                       .Eased(ease::InOutSine)
                       .Repeat(endless, Loop::BackAndForth);
    if (!notes) notes = ParticleEffect::AddTo(*Element().Look().picture, "junior_notes");
    notes->node->position.y = Element().Look().Record().bounds.max.y;
    notes->loops = true;
    notes->Play();
}

void PlayMusicBehaviour::StopSquish() {
    SafeKill(playSequence);
    node->scale = {1, 1, 1};
    notes->Stop();
}

// ---- attracting ----

void AttractBehaviour::OnCreated() { Listen(Element().OnInteractedWith, &AttractBehaviour::RequestAttract); }

// The visit may have ended what this was waiting for, and so have started it: then it does not end it as well.
void AttractBehaviour::RequestAttract(ElementBehaviourManager& interactor) {
    const bool hasJustStarted = IsAttracting && startedAt == node->stage.clock.game;
    if (interactor.Model().id == EElementId::MainCharacter && !hasJustStarted) Request();
}

void AttractBehaviour::StartBehaviour() {
    const IAttract* const model = Element().Model().As<IAttract>();
    if (!model) {
        Log().Error("No attract attribute found for {0}", Element().Model().ToString());
        return Completed(Interrupted);
    }
    if (!IsAttracting) return StartAttracting();
    if (!model->AttractsInfinitely) StopAttracting();
}

void AttractBehaviour::StartAttracting() {
    IsAttracting = true;
    startedAt = node->stage.clock.game;
    for (const auto& admirer : Admirers(Use<ElementMapperController>())) admirer->RequestMoveAndEmote(Element());
    if (!state.empty()) Element().Look().ShowState(state);
    OnStartAttracting();
}

void AttractBehaviour::StopAttracting() {
    IsAttracting = false;
    if (!state.empty()) Element().Look().ShowState("");
    OnStopAttracting();
    for (const auto& admirer : Admirers(Use<ElementMapperController>())) admirer->StopMoveAndEmote();
    Completed(Succeeded);
}

// ---- the crowd ----

void PerformingBehaviour::Invite(ElementBehaviourManager& target) {
    requestTarget = target;
    Request();
}

// One that still waits for its turn will find nothing to go to.
void PerformingBehaviour::Dismiss() {
    requestTarget = nullptr;
    Completed(Interrupted);
}

void PerformingBehaviour::EndFor(const ElementBehaviourManager& performer) {
    if (const auto performance = performer.CurrentBehaviour().As<PerformingBehaviour>()) performance->Dismiss();
}

void PerformingBehaviour::StartBehaviour() {
    interactionTarget = std::exchange(requestTarget, nullptr);
    if (!interactionTarget) return Completed(Interrupted);
    const IIdleDancing* const dancer = Element().Model().As<IIdleDancing>();
    if (!dancer) {
        Log().Error("Creature model is null so cannot get the animationClip");
        return Completed(Interrupted);
    }
    Use<MoveActionController>().Execute({.Agent = Element(), .TargetInteractable = interactionTarget},
                                        Then(&PerformingBehaviour::StartDancing), dancer->DistanceToDance);
}

void PerformingBehaviour::StartDancing() {
    const std::string clip = interactionTarget ? ClipToPerform() : "";
    if (clip.empty()) return Completed(Interrupted);
    Element().FaceTowards(interactionTarget->Position());
    Use<EmotionActionController>().Execute({.Agent = Element(), .AnimationClip = clip, .Loop = true}, ThenSucceed());
}

void PerformingBehaviour::OnBehaviourStopped() {
    Use<MoveActionController>().Cancel(Element());
    Use<EmotionActionController>().Cancel(Element());
    interactionTarget = nullptr;
}

void MoveToMusicAndDanceBehaviour::OnEnabled() {
    const ElementMapperController& elements = Use<ElementMapperController>();
    for (const auto& player : elements.GetActiveBehavioursOfType<PlayMusicBehaviour>(EBehaviourId::PlayMusic))
        if (player->IsPlaying()) return RequestIdleDancing(player->Element());
}

std::string MoveToMusicAndDanceBehaviour::ClipToPerform() const {
    return Element().Model().As<IIdleDancing>()->DanceAnimationClip;
}

void MoveToAndPlayEmotionBehaviour::OnEnabled() {
    const ElementMapperController& elements = Use<ElementMapperController>();
    for (const auto& attractor : elements.GetActiveBehavioursOfType<AttractBehaviour>(EBehaviourId::Attract))
        if (attractor->IsAttracting) return RequestMoveAndEmote(attractor->Element());
}

std::string MoveToAndPlayEmotionBehaviour::ClipToPerform() const {
    const IAttract* const attractor = Target()->Model().As<IAttract>();
    const IEmotionResponder* const responder = Element().Model().As<IEmotionResponder>();
    if (!attractor) {
        Log().Error("No Attractor found on{0}. on element {1}", Target()->ToString(), Element().ToString());
    } else if (!responder) {
        Log().Error("No emotionResponder found on element {0}", Element().ToString());
    } else if (const Emotion* const emotion = responder->Find(attractor->AttractedEmotion)) {
        return emotion->AnimationClip;
    }
    return {};
}

}  // namespace Kelmo::Junior
