// The board of a sign post: what can be built in its area. The camera comes close when the child walks up to it.
#pragma once

#include "junior/elements/element_behaviour_manager.h"
#include "junior/world/camera_controller.h"
#include "junior/world/world_model.h"

namespace Kelmo::Junior {

class Signpost : public JuniorComponent, public IReference {
    DESCRIBED
public:
    void ApplyModel(const Ref<Pattern>&);
    int ReferenceID() const override;  // the id of the element that its pattern makes
    ElementBehaviourManager& Element() const { return *node->Get<ElementBehaviourManager>(); }

private:
    void OnEnabled() override;
    void OnLateUpdate(float) override;
    void TriggerInteractedWith(ElementBehaviourManager& interactor);
    void HandleCameraModeChange(CameraModes);

    Ref<Pattern> model;
    Ref<Node> board;
    Ref<Sequence> stepAside;
};

}  // namespace Kelmo::Junior
