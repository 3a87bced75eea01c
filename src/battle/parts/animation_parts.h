// Small components and state behaviours for the templates of battles. The engine runs them.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/animation/animator.h"
#include "engine/animation/particle_system.h"
#include "engine/skeleton/skeleton_graphic.h"
#include "engine/world/world_camera.h"

namespace Kelmo::App::Battle {

// Turns round in 16 seconds, from upright each time that it is switched on.
class Beams : public Component {
    DESCRIBED
    void OnEnabled() override;
};

// The particles of its node go through another gradient every frame.
class RainbowSparks : public Component {
    DESCRIBED
    void OnStarted() override { Paint(5); }
    void OnUpdate(float) override { Paint(3); }
    void Paint(int oneOfTheFirst);

    std::vector<Color> Grad1, Grad2, Grad3, Grad4, Grad5;  // from birth to death
};

// ---- skeletons ----

class SkeletonFlipper : public Component {
    DESCRIBED
    void OnStarted() override { node->GetBelow<SkeletonGraphic>()->node->scale.x *= -1; }
};

// Leaves the animator of its node in its first state.
class SkeletalAnimatorDefaulter : public Component {
    DESCRIBED
};

// Draws the number of the next clip, "Clipswitcher", from 1 up to but without the amount.
class AnimationLoopCounter : public StateBehaviour {
    DESCRIBED
    void OnEnter(Animator&) override;

    int AmountOfClips = 2;
};

// These two add how far the last state got to "Synctime" and to "CycleOffset", so that a loop goes on where it was.
class Animation2Behaviour : public StateBehaviour {
    DESCRIBED
    void OnEnter(Animator&) override;
};

class BallonhitOnEnter : public StateBehaviour {
    DESCRIBED
    void OnEnter(Animator&) override;
};

// The loser's skeleton and its animator, for the state in which it dodges.
class Binder : public Component {
    DESCRIBED
public:
    Ref<SkeletonGraphic> skeleton;
    Ref<Animator> animator;

private:
    void OnCreated() override;
};

class LoopDodgeOnstateEnter : public StateBehaviour {
    DESCRIBED
public:
    Weak<Binder> binder;  // beside its animator, or else on "QLosing"

private:
    void OnEnter(Animator&) override;
};

// ---- copies of a bent text, which follow it at a distance ----

// With a camera of its own, which draws over the others for as long as this is switched on.
class CameraWarpTextCloneManager : public Component {
    DESCRIBED
    void OnEnabled() override { thisCamera->SetEnabled(true); }
    void OnDisabled() override;
    void OnUpdate(float) override { node->SetStagePosition(ParentSourceAnimatedMesh->StagePosition() + Distance); }

    Ref<Node> ParentSourceAnimatedMesh;
    Vec3 Distance;
    Ref<WorldCamera> thisCamera;
};

// Also turned and scaled alike; its first child follows the second one of the source.
class ParentWarpTextCloneManager : public Component {
    DESCRIBED
    void OnUpdate(float) override;

    Ref<Node> ParentSourceAnimatedMesh;
    Vec3 Distance;
};

}  // namespace Kelmo::App::Battle
