// Whoever wears something still does so at the next visit. What is on the main character's own head goes with it to the
// next world, too. Elsewhere it is a copy: the thing itself stays saved in the world that it is from, and is put on
// again there.
#pragma once

#include "junior/elements/element_behaviour_manager.h"

namespace Kelmo::Junior {

class Wardrobe : public Service {
public:
    using Service::Service;

    void Remember(const Ref<ElementBehaviourManager>& mainCharacter);  // what it wears, for this child
    void DressMainCharacter();  // in what it has worn, unless it does so already

    // None for the main character's own hat, and for one that nobody wears.
    static EElementId WearerOf(const ElementBehaviourManager& hat);
    void PutBackOn(EElementId wearer, const Ref<ElementBehaviourManager>& hat) const;  // the nearest of that kind

private:
    void OnLoaded() override;
    Routine DressOnArrival(EElementId worn);
    void DressMainCharacterIn(EElementId worn) const;
    void Dress(const Ref<ElementBehaviourManager>& wearer, const Ref<ElementBehaviourManager>& hat) const;
    Ref<ElementBehaviourManager> FindOrCopy(EElementId) const;
    std::string Key() const;
};

}  // namespace Kelmo::Junior
