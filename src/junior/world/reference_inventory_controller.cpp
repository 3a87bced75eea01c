/*
 * Counts the collected blocks by id. Whether one more fits is asked of PowerSpawnController at
 * each Add, so the limit follows the areas on the board.
 */
#include "junior/world/reference_inventory_controller.h"
#include "core/utilities/extensions.h"
#include "junior/world/power_spawn_controller.h"

namespace Kelmo::Junior {

void ReferenceInventoryController::Add(const Ref<IReference>& reference) {
    if (!reference) return Log().Error("Invalid block or missing model.");
    // Decided before the count goes up and kept before the event goes out, so that listeners can
    // ask whether this very block was taken.
    buildingBlockIsNeeded = CheckIfNeeded(*reference);
    if (buildingBlockIsNeeded) ++inventory[reference->ReferenceID()];
    OnReferenceAdded(reference);
}

bool ReferenceInventoryController::TryRemove(const Ref<IReference>& reference) {
    const auto counted = reference ? inventory.find(reference->ReferenceID()) : inventory.end();
    if (counted == inventory.end()) return false;
    // Entries at zero are erased, so an id that is found has a count of at least 1.
    if (--counted->second == 0) inventory.erase(counted);
    OnReferenceRemoved(reference);
    return true;
}

bool ReferenceInventoryController::CheckIfNeeded(const IReference& reference) const {
    const int id = reference.ReferenceID();
    // With two needed, a block is taken at counts 0 and 1 and refused at 2.
    return GetCountById(id) < Use<PowerSpawnController>().TotalNeededOfId(id);
}

int ReferenceInventoryController::GetCountById(int id) const { return GetValueOrDefault(inventory, id); }

int ReferenceInventoryController::GetTotalAmount() const {
    int total = 0;
    for (const auto [id, count] : inventory) total += count;
    return total;
}

bool ReferenceInventoryController::InventoryHasAmount(int referenceId, int amountNeeded) const {
    return GetCountById(referenceId) >= amountNeeded;
}

bool ReferenceInventoryController::HasAll(const BlockCounts& needed) const {
    return std::ranges::all_of(needed, [&](const auto& need) { return InventoryHasAmount(need.first, need.second); });
}

}  // namespace Kelmo::Junior
