#include "core/builders/scene_providers.h"
#include "core/smart_logger.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(DataSetsProvider, property<&T::dataSets>())
DESCRIBE(UiSlotsProvider, property<&T::slots>())

template <class Item>
using GraphCall = void (ObjectGraph::*)(const Item&);

template <class Item>
static void Register(const std::vector<Item>& items, Component& provider, GraphCall<Item> registerItem) {
    if (items.empty()) return;
    SmartLogger& logger = SmartLogger::GetLogger(provider.Class().name);
    if (!ObjectGraph::main) return logger.Error("ObjectGraph is not initialized.");
    logger.Debug("Registering data provider at path '{0}'", provider.node->name);
    for (const Item& item : items)
        if (item.target)
            (ObjectGraph::main->*registerItem)(item);
        else
            logger.Error("{0} component at path \"{1}\" has empty item", provider, provider.node->name);
}

// The graph may have gone before the scene.
template <class Item>
static void UnRegister(const std::vector<Item>& items, Component& provider, GraphCall<Item> unRegisterItem) {
    if (items.empty() || !ObjectGraph::main) return;
    SmartLogger::GetLogger(provider.Class().name)
        .Debug("UnRegistering data provider at path '{0}'", provider.node->name);
    for (const Item& item : items)
        if (item.target) (ObjectGraph::main->*unRegisterItem)(item);
}

void DataSetsProvider::Prepare() { Register(dataSets, *this, &ObjectGraph::RegisterDataProvider); }
void DataSetsProvider::OnDestroyed() { UnRegister(dataSets, *this, &ObjectGraph::UnRegisterDataProvider); }

void UiSlotsProvider::Prepare() { Register(slots, *this, &ObjectGraph::RegisterUiSlotProvider); }
void UiSlotsProvider::OnDestroyed() { UnRegister(slots, *this, &ObjectGraph::UnRegisterUiSlotProvider); }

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
