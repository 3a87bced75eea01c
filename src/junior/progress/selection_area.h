// A free field that the child may choose for the next area.
#pragma once

#include "engine/scene/pointer.h"
#include "junior/elements/element_behaviour_manager.h"
#include "junior/world/world_model.h"

namespace Kelmo::Junior {

class SelectionArea : public JuniorComponent, public IInteractableTarget, public PressHandler {
    DESCRIBED
public:
    void ApplyModel(const Ref<AreaModel>&, HexCoord);
    void TriggerInteractedWith(ElementBehaviourManager&) override {}

    Event<const Ref<AreaModel>&, HexCoord> OnTap;

private:
    void OnPointerUp(Pointer&) override;
    std::string InWords() const override { return hex.ToString(); }

    Ref<AreaModel> area;
    HexCoord hex;
};

}  // namespace Kelmo::Junior
