/*
 * Adds up what the patterns on the board call for, anew at each question, and compares it with the
 * backpack.
 */
#include "junior/world/power_spawn_controller.h"
#include "core/utilities/extensions.h"
#include "junior/world/reference_inventory_controller.h"
#include "junior/world/world_reference_controller.h"

namespace Kelmo::Junior {

BlockCounts PowerSpawnController::TotalNeeded() const {
    BlockCounts needed;
    // Without an AreaManager nothing is needed. The loop reads each pattern unchecked and relies
    // on getting only areas that have one.
    if (const Ref<PlacedAreas> areaManager = Use<WorldReferenceController>().AreaManager)
        for (const Ref<AreaModel>& area : areaManager->GetUnlockedAreaModelsAvailable())
            for (const auto [id, count] : area->pattern->Needs()) needed[id] += count;
    return needed;
}

int PowerSpawnController::TotalNeededOfId(int referenceId) const {
    return GetValueOrDefault(TotalNeeded(), referenceId);
}

bool PowerSpawnController::AllBlocksCollected() const {
    const BlockCounts needed = TotalNeeded();
    // HasAll is true for an empty list, so that case has to be ruled out first.
    return !needed.empty() && Use<ReferenceInventoryController>().HasAll(needed);
}

}  // namespace Kelmo::Junior
