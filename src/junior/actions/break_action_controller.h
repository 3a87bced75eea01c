// Shows an element broken, and fades it out.
#pragma once

#include "junior/actions/action_events.h"

namespace Kelmo::Junior {

// The behaviour Break, as others know it.
struct IBreakRequest {
    virtual void RequestBreak(ElementBehaviourManager& breaker) = 0;
};

class BreakActionController : public Service {
public:
    using Service::Service;

    void Execute(ElementBehaviourManager& breakableElement, OnComplete);  // a second one only cancels the first
    void Cancel(const ElementBehaviourManager&);                          // it goes on counting as breaking

    bool TryFindBreaker(ElementBehaviourManager& breakable);  // has it broken when one stands near enough

    float breakDistance = 1;

private:
    PerElement<Ref<Sequence>> activeBreaks;
};

}  // namespace Kelmo::Junior
