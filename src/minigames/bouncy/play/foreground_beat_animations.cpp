#include "minigames/bouncy/play/foreground_beat_animations.h"

#include "core/audio/audio_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"

namespace Kelmo::BouncySums {

DESCRIBE(ForegroundBeatAnimations,
    child<&T::puffy>("puffer"),
    child<&T::puffyImageRef>("puffer"),
    child<&T::starry>("starfish"),
    child<&T::waveParticles>("ripples"),
    child<&T::confettiParticles>("confetti"),
    child<&T::musicAudioSource>("party_music"),
    property<&T::bouncySumsChannel, &T::puffyIdleSprite, &T::puffyActiveSprite>(),
    property<&T::celebrationClip, &T::endMusicClip>(),
    property<&T::delay, &T::puffyIdleTime, &T::puffyJumpHeight, &T::puffyRotationAmount, &T::easeIn, &T::easeOut>())

constexpr Vec3 originalScale{1, 1, 1};

void ForegroundBeatAnimations::AfterAwake() {
    puffyOriginalAnchorPosition = puffy->position;
    musicAudioSource->SetClip(endMusicClip);
    BouncySumsChannel& channel = *bouncySumsChannel;
    channel.StartGame.Add(*this, [this](const BouncySumsGameModel&) { CalmDown(); });
    channel.GameLeft.Add(*this, [this] { CalmDown(); });
    channel.Beat.Add(*this, [this](const BeatInfo& beat) { OnBeat(beat); });
    channel.QuestionAnswered.Add(*this, [this](const BouncySumsQuestion& sum) { OnQuestionAnswered(sum); });
    channel.GameEnded.Add(*this, [this] { OnGameEnded(); });
    Idle();
}

void ForegroundBeatAnimations::CalmDown() {
    for (const Ref<Sequence>& running : {starryTween, confettiTween, musicDelay}) SafeKill(running);
    starry->scale = originalScale;
    musicAudioSource->Stop();
    Idle();
}

Sequence& ForegroundBeatAnimations::MovePuffy(const Ref<Sprite>& look) {
    puffyImageRef->sprite = look;
    SafeKill(puffyTween);
    puffyTween = Animate();
    return *puffyTween;
}

void ForegroundBeatAnimations::Idle() {
    firstBounce = true;
    const auto breathe = [this] {
        const Vec3 full = originalScale + Vec3{1, 1, 0} * puffyIdleScaleAmount;
        MovePuffy(puffyIdleSprite)
            .Append(To<&Node::scale>(*puffy, full, puffyIdleTime, ease::InOutQuad))
            .Repeat(endless, Loop::BackAndForth);
    };
    MovePuffy(puffyIdleSprite)
        .Append(To<&Node::rotation>(*puffy, {}, 0.5f))
        .Join(To<&Node::position>(*puffy, puffyOriginalAnchorPosition, 0.5f))
        .Join(To<&Node::scale>(*puffy, originalScale, 0.5f))
        .WhenDone(breathe);
}

// ---- on the beat ----

void ForegroundBeatAnimations::OnBeat(const BeatInfo& beat) {
    if (bouncySumsChannel->IsSlowedDown()) return firstBounce ? void() : Idle();
    puffyIdleTime = beat.BeatTime();
    if (!std::exchange(firstBounce, false)) {
        Splash(beat.BeatTime());
        return Hop(beat).Skip(beat.late);
    }
    puffy->rotation = {};
    MovePuffy(puffyActiveSprite).Append(To<&Node::scale>(*puffy, {1, 0.8f, 1}, beat.BeatTime() + delay, ease::OutBack));
}

void ForegroundBeatAnimations::Splash(float beatTime) {
    waveParticles->Emit(1);
    SafeKill(starryTween);
    starry->scale = originalScale;
    starryTween = Animate().Append(Punch<&Node::scale>(*starry, {0, -0.2f, 0}, 0.4f * beatTime));
}

Sequence& ForegroundBeatAnimations::Hop(const BeatInfo& beat) {
    const float half = beat.BeatTime() / 2;
    const float angle = beat.BeatCount % 2 == 0 ? puffyRotationAmount : -puffyRotationAmount;
    return MovePuffy(puffyActiveSprite)
        .Append(To<&Node::position>(*puffy, puffyOriginalAnchorPosition + Vec2{0, puffyJumpHeight}, half, easeOut))
        .Join(To<&Node::rotation, &Vec3::z>(*puffy, angle, half, easeOut))
        .Join(To<&Node::scale>(*puffy, originalScale, half, easeOut))
        .Append(To<&Node::position>(*puffy, puffyOriginalAnchorPosition, half, easeIn))
        .Join(To<&Node::rotation, &Vec3::z>(*puffy, -angle, half, easeIn));
}

void ForegroundBeatAnimations::OnQuestionAnswered(const BouncySumsQuestion& sum) {
    if (sum.SpeedChange == ESpeedChange::SpeedUp && puffyTween) puffyTween->speed = 1.2f;
}

// ---- the party ----

void ForegroundBeatAnimations::OnGameEnded() {
    Idle();
    bus->Publish(AudioSignals::cmd_ClipSfx_Play, celebrationClip);
    musicDelay = Animate(EndsWhen::SwitchedOff).Wait(2).Call([this] { musicAudioSource->Play(); });
}

void ForegroundBeatAnimations::Float() {
    const float height = puffyOriginalAnchorPosition.y + puffyJumpHeight;
    MovePuffy(puffyActiveSprite)
        .Append(To<&Node::position, &Vec2::y>(*puffy, height, 0.5f))
        .Join(To<&Node::scale>(*puffy, originalScale, 0.5f))
        .WhenDone([this] {
            MovePuffy(puffyActiveSprite)
                .Append(By<&Node::position, &Vec2::y>(*puffy, 30, 0.5f, ease::InOutQuad))
                .Repeat(endless, Loop::BackAndForth);
        });
}

Sequence& ForegroundBeatAnimations::ThrowConfetti() {
    const auto burst = [this] {
        const std::vector<Ref<ParticleSystem>> shapes = confettiParticles->GetAllBelow<ParticleSystem>();
        for (std::size_t i = 0; i < 70; ++i) shapes[i % shapes.size()]->Emit(1);
    };
    SafeKill(starryTween);
    Float();
    confettiTween = Animate()
        .Append(To<&Node::scale, &Vec3::y>(*starry, 0.7f, 1.5f, ease::InBack))
        .Call(burst)
        .Append(To<&Node::scale, &Vec3::y>(*starry, 1, 0.2f, ease::OutBack));
    return *confettiTween;
}

}  // namespace Kelmo::BouncySums
