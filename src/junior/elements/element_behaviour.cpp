#include "junior/elements/element_behaviour.h"
#include "junior/elements/element_behaviour_manager.h"

namespace Kelmo::Junior {

DESCRIBE(ElementBehaviour, extends<Component>())

ElementBehaviourManager& ElementBehaviour::Element() const { return *elementBehaviourManager.Lock(); }

EElementId ElementBehaviour::ElementId() const {
    return elementBehaviourManager.Get() ? Element().Model().id : EElementId::None;
}

void ElementBehaviour::Started() {
    StartBehaviour();
    OnStarted(*this);
}

void ElementBehaviour::Stopped() {
    OnBehaviourStopped();
    OnStopped(*this);
}

}  // namespace Kelmo::Junior
