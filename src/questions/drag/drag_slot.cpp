#include "questions/drag/drag_slot.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(DragSlot, child<&T::dragItem>())

void DragSlot::Init(const Ref<DragItemModel>& model, const Ref<Node>& dragLayer, float width, float height) {
    node->minimum = node->preferred = {width, height};
    dragItem->Init(model, dragLayer, width, height);
}

}  // namespace Kelmo::App::Mission
