// Lets a creature walk into a shelter and stay there, until a tap on the shelter lets it out.
#pragma once

#include "junior/actions/action_events.h"

namespace Kelmo::Junior {

class EnterHomeOccupancy : public RefTarget {
public:
    void Tapped() { TapHandlerAction(); }

    Ref<ElementBehaviourManager> Occupant, Home;
    Ref<Sequence> ActiveSequence;
    std::function<void()> TapHandlerAction;  // once the occupant is inside
    Junior::OnComplete OnComplete;           // it is inside
    Junior::OnComplete OnCancel;             // it has been sent out, or was not let in
};

class EnterHomeController : public Service {
public:
    using Service::Service;

    void Execute(const Ref<EnterHomeOccupancy>&);  // at a home that is occupied, it only sends the occupant out
    bool IsHomeOccupied(const ElementBehaviourManager& home) { return homeOccupancies.Find(home) != nullptr; }
    void ExitHome(ElementBehaviourManager& home) { Leave(home, false); }
    void Cancel(ElementBehaviourManager& home) { Leave(home, true); }
    void Abandon(const EnterHomeOccupancy&);  // of one that has found something better to do on its way

private:
    void ShrinkInto(const Ref<EnterHomeOccupancy>&);
    void Settle(EnterHomeOccupancy&);
    void Leave(ElementBehaviourManager& home, bool isCancelled);

    PerElement<Ref<EnterHomeOccupancy>> homeOccupancies;
};

}  // namespace Kelmo::Junior
