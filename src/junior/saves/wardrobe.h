// What the main character wears goes with it to the next world. There it is a copy: the thing itself stays saved in the
// world that it is from, and is put on again there.
#pragma once

#include "junior/elements/element_behaviour_manager.h"

namespace Kelmo::Junior {

class Wardrobe : public Service {
public:
    using Service::Service;

private:
    void OnLoaded() override;
    void TakeAlong();
    Routine Dress();
    Ref<ElementBehaviourManager> FindOrCopy() const;

    EElementId worn = EElementId::None;  // when the last world was left
};

}  // namespace Kelmo::Junior
