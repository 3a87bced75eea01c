// Furnishes the room of Mivo's house that is the current world. Each room is a template.
#pragma once

#include "junior/common/service.h"

namespace Kelmo::Junior::MivosHouse {

// In a room's template: where an element stands when the child comes in.
class ElementSpot : public Component {
    DESCRIBED
public:
    std::string element;  // its name in the catalogue
    bool leadsOut = false;
};

class HouseManager : public JuniorComponent {
    DESCRIBED
    void OnStarted() override;
    void Populate(const ElementSpot&);

    Rect floor;  // where the child can walk, in x and z
};

}  // namespace Kelmo::Junior::MivosHouse
