// What is in the backpack. It takes no more of a block than the patterns on the board have use for.
#pragma once

#include "junior/common/service.h"
#include "junior/world/world_model.h"

namespace Kelmo::Junior {

class ReferenceInventoryController : public Service {
public:
    using Service::Service;

    void Add(const Ref<IReference>&);
    bool TryRemove(const Ref<IReference>&);
    void ResetInventory() { inventory.clear(); }  // tells nobody

    bool CheckIfNeeded(const IReference&) const;
    bool BuildingBlockIsNeeded() const { return buildingBlockIsNeeded; }  // the one that was offered last

    int GetCountById(int id) const;
    int GetTotalAmount() const;
    bool InventoryHasAmount(int referenceId, int amountNeeded) const;
    bool HasAll(const BlockCounts&) const;

    Event<const Ref<IReference>&> OnReferenceAdded;  // also one that was not needed
    Event<const Ref<IReference>&> OnReferenceRemoved;

private:
    BlockCounts inventory;
    bool buildingBlockIsNeeded = false;
};

}  // namespace Kelmo::Junior
