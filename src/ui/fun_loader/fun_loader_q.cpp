/*
 * Moves one firefly by the velocity of its rigid body and animates it by the scale of its node.
 * Each trigger contact picks a colour, changes the speed, turns the node and starts a blink.
 * Breathing and blinking both write the scale, so breathing has to be stopped before a blink
 * starts.
 */
#include "ui/fun_loader/fun_loader_q.h"
#include "engine/objects/random.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(FunLoaderQ,
    inject<&T::kelmoColors>(),
    child<&T::pupilSvgImage>("pupil"),
    child<&T::glowSvgImage>("shine"),
    property<&T::eyeClosedSprite, &T::eyeOpenedSprite>(),
    property<&T::pupilColors, &T::force, &T::maxSpeed, &T::minSpeed>(),
    property<&T::breathingMaxScale, &T::breathingTweenDuration>())

Quaternion RandomTurn() { return Quaternion::About(way::forward, Random::Between(0, 360)); }

void FunLoaderQ::StartBreathingTween() {
    breathingTween = Animate(EndsWhen::SwitchedOff);
    const Vec3 largest = Vec3{1, 1, 1} * breathingMaxScale;
    // One breath takes two passes, 0.75 s up to 1.1 and 0.75 s back with the default values.
    breathingTween->Append(To<&Node::scale>(*node, largest, breathingTweenDuration, ease::InOutExpo))
        .Repeat(endless, Loop::BackAndForth);
}

void FunLoaderQ::StopBreathingTween() {
    if (breathingTween) breathingTween->Stop();
    // The breath may stop halfway, so the scale is set back by hand.
    node->scale = {1, 1, 1};
}

void FunLoaderQ::Blink() {
    // Two blinks at once would both drive scale.y.
    if (blinkingTween) blinkingTween->Stop();
    UpdateSpriteAppearance(eyeClosedSprite, false);
    blinkingTween = Animate(EndsWhen::SwitchedOff);
    // The eye is closed while the node shrinks to 0.7, opens at the lowest point and is back at
    // full height after 0.4 s.
    blinkingTween->Append(To<&Node::scale, &Vec3::y>(*node, 0.7f, 0.2f, ease::OutBounce))
        .Call([this] { UpdateSpriteAppearance(eyeOpenedSprite, true); })
        .Append(To<&Node::scale, &Vec3::y>(*node, 1, 0.2f, ease::InBounce));
}

void FunLoaderQ::UpdateSpriteAppearance(const Ref<Sprite>& sprite, bool glowEnabled) {
    pupilSvgImage->sprite = sprite;
    glowSvgImage->SetEnabled(glowEnabled);
}

void FunLoaderQ::ApplyRandomForceAndDirection() { rigidbody2D->SetVelocity(RandomTurn() * way::right * force); }

void FunLoaderQ::ApplyRandomRotation() { node->SetLocalRotation(RandomTurn()); }

void FunLoaderQ::ApplyRandomColor() {
    pupilSvgImage->color = (*kelmoColors)[pupilColors.at(Random::Below(static_cast<int>(pupilColors.size())))];
}

void FunLoaderQ::AddForce() {
    const Vec3 velocity = rigidbody2D->Velocity();
    const float speed = velocity.Length();
    // The limit is tested before the speed grows, so a result may lie above maxSpeed until the
    // next contact: 9 gives 10.8, which then gives 10. A speed of 3 is raised to 5.
    const float next = speed >= maxSpeed ? maxSpeed : speed < minSpeed ? minSpeed : 1.2f * speed;
    // Only the length changes; the direction stays that of the current velocity.
    rigidbody2D->SetVelocity(velocity.Normalized() * next);
}

void FunLoaderQ::OnTriggerEnter(const Contact&) {
    ApplyRandomColor();
    AddForce();
    ApplyRandomRotation();
    Blink();
}

}  // namespace Kelmo
