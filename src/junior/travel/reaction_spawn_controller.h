// Hands out what a reaction brings besides its line: a film, or a sphere for a film or for a game.
#pragma once

#include "junior/client/reaction_model.h"
#include "junior/elements/element_mapper_controller.h"

namespace Kelmo::Junior {

class ReactionSpawnController : public Service {
public:
    using Service::Service;
    using Target = Ref<ElementBehaviourManager>;  // that the spheres jump out of; may be null

    using Output = Ref<ReactionOutputModel>;     // learns when the child is done with it

    void TrySpawnReactionOutput(const Output&, const Target&);    // when the child is not busy
    void ForceSpawnReactionOutput(const Output&, const Target&);  // at once, and every film as a sphere

private:
    void OnLoaded() override;
    Vec3 NextPlaceBeside(const ElementBehaviourManager&);

    std::map<const ElementBehaviourManager*, std::size_t> spheresBeside;  // that have come back
};

}  // namespace Kelmo::Junior
