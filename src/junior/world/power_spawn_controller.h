// When spheres and blocks may appear in a world, and which blocks its patterns still want.
#pragma once

#include "junior/common/service.h"
#include "junior/world/world_model.h"

namespace Kelmo::Junior {

class PowerSpawnController : public Service {
public:
    using Service::Service;

    static constexpr Vec2 SpawnTimeRange{2, 3};  // seconds between two blocks

    bool IsBlockingPowers() const { return isBlockingPowers; }
    void SetBlockingPowers(bool blocks) { isBlockingPowers = blocks; }
    void ResetSpawnController() { isBlockingPowers = false; }

    // Over the patterns of all areas on the board.
    BlockCounts TotalNeeded() const;
    int TotalNeededOfId(int referenceId) const;
    bool AllBlocksCollected() const;  // never where there is no pattern

    void RemoveActiveBlock(Node& block) { OnActiveBlockRemoved(block); }  // it has been picked
    Event<Node&> OnActiveBlockRemoved;

private:
    bool isBlockingPowers = false;
};

}  // namespace Kelmo::Junior
