#include "ui/widgets/tab_items.h"
#include "engine/objects/json.h"

namespace Kelmo {

DESCRIBE(TabItemModel, json<&T::name, &T::title, &T::image>())
DESCRIBE(TabItemModelSet, extends<Asset>(), json<&T::tabItems>())

Ref<TabItemModel> TabItemModelSet::NameToModel(std::string_view name) const {
    for (const Ref<TabItemModel>& item : tabItems)
        if (item->name == name) return item;
    return nullptr;
}

}  // namespace Kelmo
