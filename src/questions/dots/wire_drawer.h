// Makes the wires between the pegs. That which is being drawn has its loose end under the finger.
#pragma once

#include "questions/dots/dots_answer.h"

namespace Kelmo::App::Mission {

class WireDrawer : public BehaviourV2 {
    DESCRIBED
public:
    void CreateNewWireStartingPoint(ConnectTheDotsAnswer&);
    void CreateOrUpdateWireEndPoint(const ConnectTheDotsAnswer&);
    bool IsWireActive() const { return bool(activeLine); }
    void ResetWire();  // lets go of the one that is being drawn
    void ClearAllWires();

private:
    std::string wireTemplate;
    Ref<ConstrainedWire> activeLine;
};

}  // namespace Kelmo::App::Mission
