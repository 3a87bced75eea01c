// The pool that the chips come from, and the area where they are dropped.
#pragma once

#include "core/builders/list_builder.h"
#include "questions/drag/drag_slot.h"
#include "questions/drag/drop_item.h"

namespace Kelmo::App::Mission {

using DragItemModels = std::vector<Ref<DragItemModel>>;
using DropItemModels = std::vector<Ref<DropItemModel>>;

class DragItemsManager : public BehaviourV2 {
    DESCRIBED
public:
    virtual void ApplyModel(const DragItemModels&);  // they appear one after the other
    const std::vector<Ref<DragSlot>>& DragSlots() const { return dragSlots; }

protected:
    void Clear();
    DragSlot& AddSlot() { return *dragSlots.emplace_back(dragListBuilder->Resolve<DragSlot>()); }

    std::vector<Ref<DragSlot>> dragSlots;
    Ref<Node> dragLayer;
    Ref<RoutineJob> showSlotsWithDelay;

private:
    Routine ShowSlots();

    Ref<ListBuilder> dragListBuilder;
    float appearDelay = 0.05f;
};

class DropItemsManager : public BehaviourV2 {
    DESCRIBED
public:
    virtual void ApplyModel(const DropItemModels&);
    const std::vector<Ref<DropItem>>& DropItems() const { return dropItems; }

protected:
    std::vector<Ref<DropItem>> dropItems;

private:
    Ref<ListBuilder> dropListBuilder;
};

}  // namespace Kelmo::App::Mission
