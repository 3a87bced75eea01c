// Mivo's look tells where the world stands: plain while the child explores, glowing when it can make a new area, and
// in all colours when the world is completed.
#pragma once

#include "junior/elements/element_behaviour_manager.h"
#include "junior/looks/particle_effect.h"

namespace Kelmo::Junior {

class MivoStateHandler : public JuniorComponent {
    DESCRIBED
public:
    void ForceCompletedState();  // of a world that was completed in an earlier visit
    ElementBehaviourManager& Element() const { return *node->Get<ElementBehaviourManager>(); }

private:
    // The states of its picture that the parts come from.
    struct MivoSpriteState {
        const char *InnerSprite, *OuterSprite, *LeftEyeSprite, *RightEyeSprite;
    };
    static constexpr MivoSpriteState mivoBaseState{"", "", "", ""};
    static constexpr MivoSpriteState mivoAreaCreatorState{"area-maker", "area-maker", "", ""};
    static constexpr MivoSpriteState mivoWorldCompletedState{"completed", "completed", "", ""};

    void OnCreated() override;
    void OnEnabled() override;
    std::string InWords() const override { return shown.OuterSprite; }

    void ChangeToAreaCreator();
    void ChangeToBaseState();
    void ChangeToCompletedState();
    void LoseCompletedState() { ChangeToBaseState(); }  // while its stars lie about
    void OnAreaUnlocked();
    void AnimateToWorldCompletedState(const std::function<void()>& onDone);
    void MoveMivoOutOfWay();
    void StandInSightBesideDoor();

    void PerformChangeSequence(std::function<void()> whenSmallest);
    void Show(MivoSpriteState);
    void AssignCompletedSprites() { Show(mivoWorldCompletedState); }
    void ShowStateChangeParticles() const;
    void ReplayLatestObjective();
    void HandleTapToMovetoMivo();

    Ref<Node> pivot;
    Ref<Picture> starRenderer;
    Ref<ParticleEffect> interactableParticles;
    Ref<Sequence> changeSequence, worldCompletedSequence, moveSequence;
    MivoSpriteState shown = mivoBaseState;
};

}  // namespace Kelmo::Junior
