#include "core/builders/laizy_component.h"
#include "engine/scene/setting.h"

namespace Kelmo {

// Puts a round plate behind the picture of a message box, and beams behind the box.
class ModalPlate : public Component {
    DESCRIBED

    void OnEnabled() override {
        plate.Get<Component>(true)->node->SetOrder(0);
        beams.Get<Component>(hasBeams);
    }

    LaizyComponent plate, beams;
    bool hasBeams = true;
};

DESCRIBE(ModalPlate, property<&T::plate, &T::beams, &T::hasBeams>())

}  // namespace Kelmo
