#include "junior/backpack/legend.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "junior/building/grid_controller.h"
#include "junior/world/world_reference_controller.h"

namespace Kelmo::Junior {

DESCRIBE(LegendItem, extends<Component>(),
    child<&T::backgroundImage>("background"), child<&T::card>(), child<&T::questionMarkImage>("question"))
DESCRIBE(LegendManager, extends<Component>(),
    child<&T::legendItemContainer>("legend"), property<&T::padding, &T::safeAreaPadding>())

// ---- one area ----

void LegendItem::ApplyModel(const AreaModel& area) {
    if (!area.ShouldSpawnSignpost()) return;
    if (!area.pattern->GetElement()) Log().Error("element in legendItem is null");
    card->ApplyModel(*area.pattern);
}

void LegendItem::SetUnlocked(bool unlocked) {
    constexpr Color unlockedColor{1, 1, 1, 1}, lockedColor{1, 1, 1, 0.5f};
    backgroundImage->color = unlocked ? unlockedColor : lockedColor;
    card->node->SetActive(unlocked);
    questionMarkImage->SetActive(!unlocked);
}

// ---- all of them ----

void LegendManager::OnEnabled() {
    AreaController& areas = Use<AreaController>();
    areas.OnAreasGenerated.Add(WhileOn(), [this](const Ref<WorldModel>& world) { AssignWorldModel(world); });
    areas.OnAreaUnlocked.Add(WhileOn(), [this](const Ref<AreaModel>& area) { UnlockLegendItem(area); });
    Use<GridController>().OnGridOpened.Add(WhileOn(), [this] { OpenLegend(); });
    Use<GridController>().OnGridClosed.Add(WhileOn(), [this] { CloseLegend(); });
}

void LegendManager::AssignWorldModel(const Ref<WorldModel>& world) {
    if (!world) return;
    SafeKill(legendSequence);
    PopulateLegend(*world);
}

std::vector<Ref<AreaModel>> LegendManager::GetAreasWithPattern(const WorldModel& world) {
    std::vector<Ref<AreaModel>> areas = world.areas;
    std::erase_if(areas, [](const Ref<AreaModel>& area) { return !area->ShouldSpawnSignpost(); });
    return areas;
}

void LegendManager::DisableAllLegendItems() {
    for (const auto& [area, item] : std::exchange(legendItems, {})) item->node->Destroy();
}

void LegendManager::PopulateLegend(const WorldModel& world) {
    DisableAllLegendItems();
    std::vector<Ref<AreaModel>> areas = GetAreasWithPattern(world);
    if (areas.size() > mostItems) {
        Log().Error("Legend items insufficient. Needed {0}, have {1}.", areas.size(), mostItems);
        areas.resize(mostItems);
    }
    Node& panel = *legendItemContainer->node;
    for (const Ref<AreaModel>& area : areas) {
        const auto item = node->stage.templates.Instantiate("legend_item", panel)->Get<LegendItem>();
        item->ApplyModel(*area);
        item->SetUnlocked(Use<WorldReferenceController>().AreaManager->IsAreaUnlocked(area));
        legendItems.emplace_back(area, item);
    }
    FitPanel();
}

void LegendManager::FitPanel() {
    Grid& grid = *legendItemContainer;
    grid.columns = legendItems.size() > itemsInColumn ? 2 : 1;
    const float columns = grid.columns, rows = std::ceil(legendItems.size() / columns);
    grid.node->size = Vec2{columns, rows} * (grid.cell + grid.spacing) - grid.spacing + grid.padding.Min() * 2;
}

void LegendManager::UnlockLegendItem(const Ref<AreaModel>& unlocked) {
    if (Use<WorldReferenceController>().IsIn(EWorldType::home) || !unlocked->ShouldSpawnSignpost()) return;
    for (const auto& [area, item] : legendItems)
        if (area == unlocked) return item->SetUnlocked(true);
    Log().Error("Unlock received for an area not present in the legend mapping yet.");
}

// ---- in and out ----

void LegendManager::OpenLegend() {
    Node& panel = *legendItemContainer->node;
    panel.SetActive(!legendItems.empty());
    SafeKill(legendSequence);
    panel.position = {HiddenX(), 0};
    legendSequence = Animate(EndsWhen::SwitchedOff)
                         .Wait(0.6f)
                         .Append(To<&Node::position, &Vec2::x>(panel, padding, 0.5f, ease::OutBack));
}

void LegendManager::CloseLegend() {
    Node& panel = *legendItemContainer->node;
    SafeKill(legendSequence);
    legendSequence = Animate(EndsWhen::SwitchedOff)
                         .Append(To<&Node::position, &Vec2::x>(panel, HiddenX(), 0.5f, ease::InBack))
                         .Call([&panel] { panel.SetActive(false); });
}

}  // namespace Kelmo::Junior
