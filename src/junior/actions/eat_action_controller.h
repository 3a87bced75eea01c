// A meal takes a second, and then the food is gone.
#pragma once

#include "junior/actions/action_events.h"

namespace Kelmo::Junior {

class EatActionController : public Service {
public:
    using Service::Service;

    void Execute(ElementBehaviourManager& eater, ElementBehaviourManager& food, OnComplete);
    void Cancel(const ElementBehaviourManager& eater);  // the food stays, for another time

private:
    struct Meal {
        Ref<Sequence> sequence;
        Ref<ElementBehaviourManager> food;
    };

    PerElement<Meal> activeEatingSequences;
};

}  // namespace Kelmo::Junior
