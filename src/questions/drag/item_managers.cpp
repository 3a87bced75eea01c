#include "questions/drag/item_managers.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(DragItemsManager, property<&T::dragLayer, &T::dragListBuilder, &T::appearDelay>())
DESCRIBE(DropItemsManager, property<&T::dropListBuilder>())

// All slots are there from the start, so that none moves when the next one comes.
void DragItemsManager::ApplyModel(const DragItemModels& models) {
    Clear();
    for (const Ref<DragItemModel>& model : models) {
        model->model->is_multiselect = true;
        AddSlot().Init(model, dragLayer);
    }
    showSlotsWithDelay = Start(ShowSlots(), EndsWhen::Destroyed);
}

Routine DragItemsManager::ShowSlots() {
    for (const Ref<DragSlot>& slot : dragSlots) {
        co_await Seconds(appearDelay);
        slot->Appear();
    }
}

// Chips may be anywhere by now.
void DragItemsManager::Clear() {
    if (showSlotsWithDelay) showSlotsWithDelay->Stop();
    for (const Ref<DragSlot>& slot : std::exchange(dragSlots, {}))
        if (slot && slot->GetDragItem()) slot->GetDragItem()->node->Destroy();
    dragListBuilder->RemoveAll();
}

void DropItemsManager::ApplyModel(const DropItemModels& models) {
    dropListBuilder->RemoveAll();
    dropItems.clear();
    for (int index = 0; const Ref<DropItemModel>& model : models)
        dropItems.emplace_back(dropListBuilder->Resolve<DropItem>())->ApplyModel(model, index++);
}

}  // namespace Kelmo::App::Mission
