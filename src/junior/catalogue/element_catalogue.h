// All that can live in a world, from element_catalogue.json. An element is a record there and a picture, not a class:
//
//     "Ball": {"id": 7, "parent": "Object", "model": "BallModel", "fields": {"jumps": 1},
//              "components": ["ElementTapHandler", "ElementTapRouter"],
//              "behaviours": [{"id": "UserDrag"}, {"id": "Break"}]}
//
// The fields are those that differ from the model's own. Components and behaviours hear of events in their order here:
// keep Eat before Wear before Grab, and Fountain before Attract. A record without components is a group.
#pragma once

#include "engine/scene/assets.h"
#include "junior/catalogue/element_model.h"

namespace Kelmo::Junior {

// What an element is made from.
struct ElementTemplate {
    Ref<ElementModel> CopyModel() const;

    std::string name;
    Ref<ElementModel> model;  // shared: only to be read
    Json record;
};

class ElementCatalogue : public Asset {
    DESCRIBED
public:
    static Ref<ElementCatalogue> Of(Stage&);

    std::vector<ElementTemplate> templates;  // without the groups

private:
    void OnLoaded(Assets&) override;

    Json elements;
};

}  // namespace Kelmo::Junior
