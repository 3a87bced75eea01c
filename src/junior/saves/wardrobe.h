// What the main character wears goes with it to the next world, and is still on its head tomorrow. Elsewhere it is a
// copy: the thing itself stays saved in the world that it is from, and is put on again there.
#pragma once

#include "junior/elements/element_behaviour_manager.h"

namespace Kelmo::Junior {

class Wardrobe : public Service {
public:
    using Service::Service;

    void Remember();  // for this child

private:
    void OnLoaded() override;
    Routine PutOn(EElementId);
    Ref<ElementBehaviourManager> FindOrCopy(EElementId) const;
    std::string Key() const;
};

}  // namespace Kelmo::Junior
