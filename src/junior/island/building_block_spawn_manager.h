// Lets blocks grow near the child, one in sight at a time: those of the newest pattern in its order, and when the
// backpack has these, whatever older patterns still lack.
#pragma once

#include "junior/components/building_block_element.h"
#include "junior/world/world_model.h"

namespace Kelmo::Junior {

class BuildingBlockSpawnManager : public JuniorComponent {
    DESCRIBED
public:
    void StartSpawning();
    void StopSpawning();
    void SpawnBlock();
    bool AnyBlockVisibleToCamera() const;

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

    Routine KeepSpawning();
    bool IsGoodMoment() const;
    std::optional<int> NextBlockId();
    BlockCounts MissingBlocks() const;
    std::optional<int> DrawMissingId() const;
    void RemoveActiveBlock(Node& block);
    void RemoveUselessBlocks();  // the backpack has enough of them

    std::vector<Ref<BuildingBlockElement>> activeBlocks;
    Ref<RoutineJob> spawnRoutine;
    std::size_t blockEntryIndex = 0;
};

}  // namespace Kelmo::Junior
