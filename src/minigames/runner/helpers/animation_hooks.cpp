/*
 * Varies how animations start and run, so that figures sharing one do not move as one. Most hooks
 * act when a state is entered and pass values on through the animator's parameters: OverRider or
 * AnimatorOffset sets the offset that PlaysOutOfStep uses. For balloons, the attacher makes itself
 * known to the states, which then pick a clip and have it colour two targets. It can also bring
 * the animator to a halt and back.
 */
#include "minigames/runner/helpers/animation_hooks.h"

#include "engine/drawing/color_table.h"
#include "engine/objects/random.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo::Runner {

DESCRIBE(AnimationBBehaviour, extends<StateBehaviour>())
DESCRIBE(AnimationNormTimer, extends<StateBehaviour>())
DESCRIBE(AnimatorOffset, extends<StateBehaviour>())
DESCRIBE(PlaysOutOfStep, extends<StateBehaviour>())
DESCRIBE(OverRider, property<&T::UseOverride, &T::OffsetOverride, &T::SpeedScale>())
DESCRIBE(Skipmescript, extends<StateBehaviour>(), property<&T::AmountOfClips>())
DESCRIBE(SkipmescriptWithColors, extends<StateBehaviour>(), property<&T::WhatKindOfBalloon>())
DESCRIBE(SpriteToStateMachineAttacher,
    property<&T::Target1, &T::Target2>(),
    property<&T::A1, &T::A2, &T::B1, &T::B2, &T::C1, &T::C2, &T::D1, &T::D2>(),
    property<&T::E1, &T::E2, &T::F1, &T::F2, &T::G1, &T::G2, &T::H1, &T::H2>(),
    action<&T::DoRoutine>())

void AnimationBBehaviour::OnEnter(Animator& animator) {
    const float seconds = animator.StateSeconds();
    // A state without length would divide by zero. Otherwise the new one takes over the time
    // within the cycle: 0.25 into a cycle of 2 s is 0.5 s, or 0.125 of one of 4 s.
    if (seconds > 0)
        animator.SetFloat("CycleOffset", animator.left.seconds / seconds * std::fmod(animator.left.progress, 1.0f));
}

void AnimatorOffset::OnEnter(Animator& animator) {
    // An offset set by OverRider must not be replaced by chance.
    if (animator.Value("UseOverride") == 0) animator.SetFloat("AnimatorOffset", Random::Between(0, 1));
}

void PlaysOutOfStep::OnEnter(Animator& animator) {
    animator.SetSpeed(animator.Value("SpeedScale", 1));
    // The offset is a share of the state: 0.25 of 4 s moves it on by 1 s.
    animator.Update(animator.Value("AnimatorOffset") * animator.StateSeconds());
}

void OverRider::Override(Animator& animator, float offset, float speed) {
    animator.SetBool("UseOverride", true);
    animator.SetFloat("AnimatorOffset", offset);
    animator.SetFloat("SpeedScale", speed);
    // A state already entered has used the old values, so it is played again.
    if (animator.IsRunning()) animator.Play(animator.State());
}

void OverRider::OnEnabled() {
    if (UseOverride) Override(*node->GetBelow<Animator>(), OffsetOverride, SpeedScale);
}

// ---- balloons ----

static void PickClip(Animator& animator, int last) { animator.SetInt("Clipswitcher", 1 + Random::Below(last)); }

// Five clips give a choice from 1 to 4; with none or one it is 1.
void Skipmescript::OnEnter(Animator& animator) { PickClip(animator, std::max(AmountOfClips - 1, 1)); }

void SkipmescriptWithColors::OnEnter(Animator& animator) {
    const auto show = [&](int clips, int pair) {
        PickClip(animator, clips);
        // Without an attacher the clip still changes, but no colours do.
        if (const auto attacher = spriteToStateMachineAttacher.Lock()) attacher->ApplyPair(pair);
    };
    // The pair is drawn anew at each entry and kept in Randomcolor.
    if (WhatKindOfBalloon == "AtLoserQ") show(12, Randomcolor = 1 + Random::Below(8));
    if (WhatKindOfBalloon == "AtPlayerAndHit") show(2, 1);
    if (WhatKindOfBalloon == "AtPlayerAndShowScore") show(2, 2);
}

void SpriteToStateMachineAttacher::OnStarted() {
    for (const Ref<StateBehaviour>& behaviour : animator->Behaviours())
        if (const auto hook = behaviour.As<SkipmescriptWithColors>()) {
            skipMeScriptWithColors = hook;
            // Gives the hook its way back to the colours; before this it has none to apply.
            hook->spriteToStateMachineAttacher = Ref<SpriteToStateMachineAttacher>(*this);
        }
}

void SpriteToStateMachineAttacher::ApplyPair(int number) {
    const std::pair<Color, Color> pairs[] = {{A1, A2}, {B1, B2}, {C1, C2}, {D1, D2},
                                             {E1, E2}, {F1, F2}, {G1, G2}, {H1, H2}};
    // Pairs count from 1 to 8, so 3 takes C1 and C2.
    std::tie(Target1->color, Target2->color) = pairs[number - 1];
}

void SpriteToStateMachineAttacher::DoRoutine(const std::string& fadeTime) {
    float seconds = 0;
    Read(Setting{fadeTime, *node}, seconds);
    Start(Halt(seconds));
}

// Slows to a stop, rests for a second and returns to speed 1, whatever the speed was before. A
// fade of 0.5 s makes 2 s in all.
Routine SpriteToStateMachineAttacher::Halt(float fadeTime) {
    co_await FadeSpeed(1, 0, fadeTime);
    co_await Seconds(1);
    co_await FadeSpeed(0, 1, fadeTime);
}

Routine SpriteToStateMachineAttacher::FadeSpeed(float from, float to, float seconds) {
    for (float passed = 0; passed < seconds; passed += node->stage.clock.seconds) {
        animator->SetSpeed(Between(from, to, passed / seconds));
        co_await NextFrame();
    }
    // The loop ends just short of the goal, and with a time of 0 it does not run at all.
    animator->SetSpeed(to);
}

}  // namespace Kelmo::Runner
