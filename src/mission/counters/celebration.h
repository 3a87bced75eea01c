// Kelmo's dances at the end of a mission, and what their animations need.
#pragma once

#include "core/engine.h"
#include "engine/animation/animator.h"
#include "engine/skeleton/skeleton_graphic.h"

namespace Kelmo::App::Mission {

// He jumps in, and then dances one dance after another, by chance.
class NextMissionScreenAnimation : public Component {
    DESCRIBED
public:
    void ShowAnimation();
    void DestroyAnimation() { node->SetActive(false); }

private:
    void OnCreated() override;
    void OnEnabled() override;

    Ref<SkeletonGraphic> endQAnimation;
    Ref<Node> raysAnimaton;
};

// Picks which of so many states comes next: the number "Clipswitcher".
class EndScreenQStateBehaviour : public StateBehaviour {
    DESCRIBED
    void OnEnter(Animator&) override;

    int NumberOfClips = 1;
};

// Lifts a trail above the figure that leaves it.
class TrailRendererSortingLayer : public Component {
    DESCRIBED
    void OnStarted() override { node->drawOrder = 2; }
};

}  // namespace Kelmo::App::Mission
