// What a scene gives to the object graph for as long as it is there.
//
//     DataSetsProvider dataSets=palette,home:school_skin     # assets, the second under the name "home"
//     UiSlotsProvider slots=go://toasts:toasts               # the node "toasts", for children of others
#pragma once

#include "core/object_graph.h"
#include "engine/scene/component.h"

namespace Kelmo {

class DataSetsProvider : public Component {
    DESCRIBED
    void Prepare() override;
    void OnDestroyed() override;

    std::vector<DataProviderItem> dataSets;
};

class UiSlotsProvider : public Component {
    DESCRIBED
    void Prepare() override;
    void OnDestroyed() override;

    std::vector<UiSlotItem> slots;
};

Ref<Node> UiSlot(const std::string& name);  // throws when no provider has it

void Read(const Setting&, DataProviderItem&);
void Read(const Setting&, UiSlotItem&);

}  // namespace Kelmo
