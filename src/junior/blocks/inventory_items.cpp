#include "junior/blocks/inventory_items.h"
#include "engine/scene/setting.h"

namespace Kelmo::Junior {

DESCRIBE(BuildingBlockInventoryItem, extends<FlyingBlock>(),
    child<&T::counterImage>("counter"), child<&T::counterText>("count"))
DESCRIBE(BuildingBlockInventoryItemShape, extends<BuildingBlockInventoryItem>(), child<&T::image>())
DESCRIBE(BuildingBlockInventoryItemGrapheme, extends<BuildingBlockInventoryItem>(), child<&T::graphemeText>("label"))

void BuildingBlockInventoryItem::ApplyModel(const Ref<BuildingBlockModel>& block, int count) {
    model = block;
    Show(*block);
    counterImage->SetActive(count >= 2);
    counterText->text = std::to_string(count);
}

}  // namespace Kelmo::Junior
