// A box that a tap ticks, and the next one clears.
#pragma once

#include "core/behaviour_v2.h"
#include "ui/buttons/contracts.h"

namespace Kelmo {

class TickBox : public BehaviourV2, public IToggleButton {
    DESCRIBED
public:
    bool IsOn() const override { return mark->IsSwitchedOn(); }
    void SetIsOn(bool) override;
    void SetIsOnWithoutNotify(bool);

private:
    void AfterAwake() override;

    Ref<Node> mark;
};

}  // namespace Kelmo
