#include "junior/blocks/inventory_items.h"
#include "engine/scene/setting.h"

namespace Kelmo::Junior {

DESCRIBE(BuildingBlockInventoryItem, extends<FlyingBlock>())
DESCRIBE(BuildingBlockInventoryItemShape, extends<BuildingBlockInventoryItem>(), child<&T::image>())
DESCRIBE(BuildingBlockInventoryItemGrapheme, extends<BuildingBlockInventoryItem>(), child<&T::graphemeText>("label"))

void BuildingBlockInventoryItem::ApplyModel(const Ref<BuildingBlockModel>& block, int count) {
    model = block;
    Show(*block);
    node->Find("counter")->SetActive(count >= 2);
    node->Find("count")->Get<Text>()->text = std::to_string(count);
}

}  // namespace Kelmo::Junior
