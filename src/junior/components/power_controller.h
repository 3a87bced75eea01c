// Hides spheres and blocks, and holds back new ones, while the child builds or chooses an area.
#pragma once

#include "junior/elements/element_behaviour.h"

namespace Kelmo::Junior {

class PowerController : public Service {
public:
    using Service::Service;

    std::vector<EBehaviourId> blockingBehaviours{EBehaviourId::CreateElement, EBehaviourId::CreateArea};

private:
    void OnLoaded() override;
    void HandleStarted(ElementBehaviour&);
    void HandleEnded(ElementBehaviour&);
    bool IsBlocking(const ElementBehaviour&) const;
    void BlockPowers();
    void EnablePowers();

    std::vector<Ref<ElementBehaviour>> activeBlockingBehaviours;
    std::vector<Ref<Node>> disabledElements;
};

}  // namespace Kelmo::Junior
