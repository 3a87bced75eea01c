// Code for the states of animations, so that rows of like things do not move in step.
#pragma once

#include "core/engine.h"
#include "engine/animation/animator.h"
#include "engine/drawing/graphic.h"
#include "engine/scene/node.h"

namespace Kelmo::Runner {

// "CycleOffset": how far the state before had come, as a share of this one.
class AnimationBBehaviour : public StateBehaviour {
    DESCRIBED
    void OnEnter(Animator&) override;
};

// "NormTime": how far the state is.
class AnimationNormTimer : public StateBehaviour {
    DESCRIBED
    void OnUpdate(Animator& animator) override { animator.SetFloat("NormTime", animator.Progress()); }
};

// "AnimatorOffset": any share, unless "UseOverride" says that it has been chosen.
class AnimatorOffset : public StateBehaviour {
    DESCRIBED
    void OnEnter(Animator&) override;
};

// Lets the state begin at "AnimatorOffset", and run at "SpeedScale".
class PlaysOutOfStep : public StateBehaviour {
    DESCRIBED
    void OnEnter(Animator&) override;
};

// Chooses these two for the animator here or below.
class OverRider : public Component {
    DESCRIBED
public:
    static void Override(Animator&, float offset, float speed);

    bool UseOverride = false;
    float OffsetOverride = 0, SpeedScale = 1;

private:
    void OnEnabled() override;
};

// "Clipswitcher": any clip but number 0.
class Skipmescript : public StateBehaviour {
    DESCRIBED
    void OnEnter(Animator&) override;

    int AmountOfClips = 2;
};

class SpriteToStateMachineAttacher;

// The clip and the colours of a speech balloon.
class SkipmescriptWithColors : public StateBehaviour {
    DESCRIBED
public:
    Weak<SpriteToStateMachineAttacher> spriteToStateMachineAttacher;
    int Randomcolor = 0;  // from 1, for the pair A

private:
    void OnEnter(Animator&) override;

    std::string WhatKindOfBalloon;
};

// Beside the animator of such a balloon.
class SpriteToStateMachineAttacher : public Component {
    DESCRIBED
public:
    void ApplyPair(int number);
    void DoRoutine(const std::string& fadeTime);  // the animation comes to a halt for a second

private:
    void OnCreated() override { animator = node->Get<Animator>(); }
    void OnStarted() override;
    Routine Halt(float fadeTime);
    Routine FadeSpeed(float from, float to, float seconds);

    Ref<Graphic> Target1, Target2;
    Color A1, A2, B1, B2, C1, C2, D1, D2, E1, E2, F1, F2, G1, G2, H1, H2;
    Ref<Animator> animator;
    Ref<SkipmescriptWithColors> skipMeScriptWithColors;
};

}  // namespace Kelmo::Runner
