/*
 * Shows each state of the monster as a pair of eyes and lips, and adds a spoken line to some of
 * them. The faces all pass through SetFaceSprites and the sounds through PlayAudio, so they share
 * one pair of pictures and one audio source.
 */
#include "core/utilities/extensions.h"
#include "minigames/feeder/kitchen/monster.h"

namespace Kelmo {

void Monster::SetIdleState() {
    if (full) return;
    streak < 0 ? SetNeglectedAnimation() : SetIdleAnimation();
}

void Monster::SetFullState() {
    // Set first, so that from here on SetIdleState and JellySelected leave the full face alone.
    full = true;
    raycastTarget->catchesTouches = false;
    SafeKill(streakThresholdTween);
    // Dropped, not completed: none of its remaining steps may put another face over the full one.
    SafeKill(animationMonsterTween);
    StopGaping();
    monsterRenderer->SetExcitement(0);
    SetFullAnimation();
}

void Monster::SetIdleAnimation() { SetFaceSprites(model.monsterAssets.eyeOpen, model.monsterAssets.mouthIdle); }

void Monster::SetReadyToEatAnimation() { SetFaceSprites(model.monsterAssets.eyeOpen, model.monsterAssets.mouthHover); }

void Monster::SetEatingAnimation() { SetFaceSprites(model.monsterAssets.eyeClosed, model.monsterAssets.mouthEating); }

void Monster::SetCorrectAnimation() {
    SetFaceSprites(model.monsterAssets.eyeOpen, model.monsterAssets.mouthHappy);
    Say(phoneme.happy);
}

void Monster::SetWrongAnimation() {
    SetFaceSprites(model.monsterAssets.eyeClosed, model.monsterAssets.mouthDisgusted);
    Say(phoneme.disgusted);
}

void Monster::SetNeglectedAnimation() {
    SetFaceSprites(model.monsterAssets.eyeOpen, model.monsterAssets.mouthNeglected);
    // Heard only at the bottom of the streak; the steps above it show the same face in silence.
    if (streak == scoreChannel->streakNegativeLimit) Say(phoneme.sad);
}

void Monster::SetFullAnimation() {
    SetFaceSprites(model.monsterAssets.eyeClosed, model.monsterAssets.mouthFull);
    Say(phoneme.satisfied);
}

void Monster::SetFaceSprites(const Ref<Sprite>& eyes, const Ref<Sprite>& lips) {
    eye->sprite = eyes;
    mouth->sprite = lips;
    // Undoes the widening by Gape, which sets it again in its next frame if it still runs.
    mouth->node->scale = {1, 1, 1};
}

// It has one mouth: what it says next cuts off what it was saying.
void Monster::PlayAudio(const Ref<AudioClip>& clip, const char* group) {
    audioSource->SetGroup(group);
    audioSource->SetClip(clip);
    audioSource->Play();
}

}  // namespace Kelmo
