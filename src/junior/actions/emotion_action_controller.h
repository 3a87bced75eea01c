// Plays a clip on an element that has emotions: once, or until it is cancelled.
#pragma once

#include "junior/actions/action_events.h"

namespace Kelmo::Junior {

class EmotionActionController : public Service {
public:
    using Service::Service;

    void Execute(const ActionEvent&, OnComplete);  // a loop never calls back
    void Cancel(const ElementBehaviourManager&);   // the clip plays on until another is entered

private:
    static Routine ReturnToIdle(Ref<ElementBehaviourManager> agent, float seconds, OnComplete);

    PerElement<Ref<RoutineJob>> activeEmotions;
};

}  // namespace Kelmo::Junior
