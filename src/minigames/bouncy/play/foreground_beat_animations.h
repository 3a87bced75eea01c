// The puffer fish that bounces on the starfish with each beat, and their party at the end.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/animation/particle_system.h"
#include "engine/drawing/picture.h"
#include "engine/sound/audio_source.h"
#include "minigames/bouncy/rules/channel.h"

namespace Kelmo::BouncySums {

class ForegroundBeatAnimations : public BehaviourV2 {
    DESCRIBED
public:
    Sequence& ThrowConfetti();
    void CalmDown();  // ends the party and its music

private:
    void AfterAwake() override;
    void OnBeat(const BeatInfo&);
    void OnQuestionAnswered(const BouncySumsQuestion&);
    void OnGameEnded();

    Sequence& MovePuffy(const Ref<Sprite>&);  // in place of what it was doing
    void Idle();
    void Splash(float beatTime);
    Sequence& Hop(const BeatInfo&);
    void Float();

    Ref<BouncySumsChannel> bouncySumsChannel;
    Ref<Node> puffy, starry, confettiParticles;
    Ref<Picture> puffyImageRef;
    Ref<ParticleSystem> waveParticles;
    Ref<AudioSource> musicAudioSource;
    Ref<Sprite> puffyIdleSprite, puffyActiveSprite;
    Ref<AudioClip> celebrationClip, endMusicClip;
    float delay = 0;
    float puffyIdleTime = 1, puffyIdleScaleAmount = 0.2f, puffyJumpHeight = 1, puffyRotationAmount = 0;
    Ease easeIn = ease::Linear, easeOut = ease::Linear;

    Vec2 puffyOriginalAnchorPosition;
    Ref<Sequence> puffyTween, starryTween, confettiTween, musicDelay;
    bool firstBounce = true;
};

}  // namespace Kelmo::BouncySums
