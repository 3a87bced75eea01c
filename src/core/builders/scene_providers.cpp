#include "core/builders/scene_providers.h"
#include "core/smart_logger.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(DataSetsProvider, property<&T::dataSets>())
DESCRIBE(UiSlotsProvider, property<&T::slots>())

// Calls the graph with each item that has a target.
template <class Item>
static void ForEach(const std::vector<Item>& items, Component& provider, void (ObjectGraph::*call)(const Item&)) {
    SmartLogger& logger = SmartLogger::GetLogger(provider.Class().name);
    if (!ObjectGraph::main) return logger.Error("ObjectGraph is not initialized.");
    for (const Item& item : items)
        if (item.target)
            (ObjectGraph::main->*call)(item);
        else
            logger.Error("{0} component at path \"{1}\" has empty item", provider, provider.node->name);
}

void DataSetsProvider::Prepare() { ForEach(dataSets, *this, &ObjectGraph::RegisterDataProvider); }
void DataSetsProvider::OnDestroyed() { ForEach(dataSets, *this, &ObjectGraph::UnRegisterDataProvider); }

void UiSlotsProvider::Prepare() { ForEach(slots, *this, &ObjectGraph::RegisterUiSlotProvider); }
void UiSlotsProvider::OnDestroyed() { ForEach(slots, *this, &ObjectGraph::UnRegisterUiSlotProvider); }

Ref<Node> UiSlot(const std::string& name) {
    const Ref<Node> slot = ObjectGraph::main ? ObjectGraph::main->GetOrDefault<Node>(name) : nullptr;
    if (!slot) throw IOCException("Slot '" + name + "' was not provided by any provider");
    return slot;
}

void Read(const Setting& setting, DataProviderItem& target) {
    const std::size_t colon = setting.text.rfind(':');
    if (colon != std::string_view::npos) target.name = setting.text.substr(0, colon);
    target.target = AssetsFor(setting).Get<Asset>(std::string(setting.text.substr(colon + 1)));
}

void Read(const Setting& setting, UiSlotItem& target) {
    const std::size_t colon = setting.text.rfind(':');
    target.name = setting.text.substr(0, colon);
    Read({setting.text.substr(colon + 1), setting.scope}, target.target);
}

}  // namespace Kelmo
