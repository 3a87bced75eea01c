// On the child's own element: drops into a new world, is known to all as the main character, and has footsteps.
#pragma once

#include "junior/elements/element_behaviour_manager.h"

namespace Kelmo::Junior {

class MainCharacter : public JuniorComponent {
    DESCRIBED
public:
    ElementBehaviourManager& Element() const { return *node->Get<ElementBehaviourManager>(); }
    static bool IsTouching(const Node& thing);  // whether it is near enough to pick that up

    void FinishFall();  // at once, if it is still under way
    void PlayFootstepSound();
    void RequestEmoteHappy() { Element().AskToShow(happyEmotionRequest); }

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void PerformFallAnimation();

    std::vector<std::string> footstepSounds{"junior/footstep-1", "junior/footstep-2", "junior/footstep-3",
                                            "junior/footstep-4"};
    float fallDuration = 1;
    Ref<Sequence> fallSequence;
};

}  // namespace Kelmo::Junior
