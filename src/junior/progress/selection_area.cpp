#include "junior/progress/selection_area.h"
#include "junior/colliders/colliders.h"
#include "junior/elements/taps.h"
#include "junior/world/area_controller.h"

namespace Kelmo::Junior {

DESCRIBE(SelectionArea, extends<Component>())

void SelectionArea::ApplyModel(const Ref<AreaModel>& next, HexCoord field) {
    area = next;
    hex = field;
    node->SetStagePosition(field.ToWorldPosition(AreaController::HexSize));
    node->Get<GroundCollider>()->covers = [field](Vec3 point) {
        return HexCoord::At(point, AreaController::HexSize) == field;
    };
    Animate(EndsWhen::SwitchedOff)
        .Append(To<&Node::scale>(*node, node->scale * 1.05f, 1, ease::InOutSine))
        .Repeat(endless, Loop::BackAndForth);
}

void SelectionArea::OnPointerUp(Pointer& pointer) {
    if (pointer.isDragging) return;
    Use<TapController>().TriggerTap(*this);
    OnTap(area, hex);
}

}  // namespace Kelmo::Junior
