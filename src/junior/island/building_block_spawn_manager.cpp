#include "junior/island/building_block_spawn_manager.h"
#include "core/utilities/extensions.h"
#include "junior/elements/safe_view.h"
#include "junior/building/building_block_controller.h"
#include "junior/elements/element_mapper_controller.h"
#include "junior/travel/world_api_controller.h"
#include "junior/world/power_spawn_controller.h"
#include "junior/world/reference_inventory_controller.h"

namespace Kelmo::Junior {

DESCRIBE(BuildingBlockSpawnManager, extends<Component>())

static constexpr const char* buildingBlockSpawnAudio = "junior/block-grows";

void BuildingBlockSpawnManager::OnCreated() { Use<WorldReferenceController>().BuildingBlockSpawnManager = *this; }

void BuildingBlockSpawnManager::OnEnabled() {
    Use<PowerSpawnController>().OnActiveBlockRemoved.Add(WhileOn(), [this](Node& block) { RemoveActiveBlock(block); });
    Use<WorldApiController>().OnWorldUnloaded.Add(WhileOn(), [this](const Ref<WorldModel>&) { StopSpawning(); });
    StartSpawning();
}

void BuildingBlockSpawnManager::OnDisabled() { StopSpawning(); }

// ---- when ----

void BuildingBlockSpawnManager::StartSpawning() {
    if (!spawnRoutine) spawnRoutine = Start(KeepSpawning());
}

void BuildingBlockSpawnManager::StopSpawning() {
    if (spawnRoutine) std::exchange(spawnRoutine, {})->Stop();
}

Routine BuildingBlockSpawnManager::KeepSpawning() {
    constexpr Vec2 pause = PowerSpawnController::SpawnTimeRange;
    while (true) {
        co_await Seconds(Random::Between(pause.x, pause.y));
        if (IsGoodMoment()) SpawnBlock();
    }
}

bool BuildingBlockSpawnManager::IsGoodMoment() const {
    return !Use<ElementMapperController>().IsChildBusy() && !AnyBlockVisibleToCamera() &&
           !Use<PowerSpawnController>().AllBlocksCollected();
}

// Half a block at the edge of the window, or one behind the backpack or a tree, is of no use to a child.
static bool CanBeTouched(const ElementBehaviourManager& block) {
    constexpr float nearlyWhole = 0.95f;
    constexpr Rect window{{0, 0}, {1, 1}};
    const Ref<WorldCamera> camera = Use<WorldReferenceController>(block.node->stage).Camera;
    if (!camera || !block.Look().IsVisible()) return false;
    const Bounds3 bounds = block.Look().Bounds();
    return SafeView{*camera, window}.CoverageOf(bounds) > nearlyWhole &&
           block.node->stage.TopmostAt(camera->WorldToStage(bounds.Centre())).Get() == block.node;
}

// Those that nothing asks for now are left out: they would hold back the ones that are needed.
bool BuildingBlockSpawnManager::AnyBlockVisibleToCamera() const {
    const BlockCounts missing = MissingBlocks();
    return std::ranges::any_of(activeBlocks, [&missing](const Ref<BuildingBlockElement>& block) {
        return block && GetValueOrDefault(missing, block->ReferenceID()) > 0 &&
               CanBeTouched(*block->node->Get<ElementBehaviourManager>());
    });
}

void BuildingBlockSpawnManager::RemoveActiveBlock(Node& block) {
    std::erase(activeBlocks, block.Get<BuildingBlockElement>());
}

void BuildingBlockSpawnManager::RemoveUselessBlocks() {
    std::erase_if(activeBlocks, [this](const Ref<BuildingBlockElement>& block) {
        if (block && Use<ReferenceInventoryController>().CheckIfNeeded(*block)) return false;
        if (block) block->Shrink([&node = *block->node] { node.Destroy(); });
        return true;
    });
}

// ---- which ----

void BuildingBlockSpawnManager::SpawnBlock() {
    const BuildingBlockController& blocks = Use<BuildingBlockController>();
    const std::optional<int> id = NextBlockId();
    const Ref<BuildingBlockModel> model = id ? blocks.GetModel(*id) : nullptr;
    if (!model) return;
    const auto grow = Guarded(*this, [this, model](ElementBehaviourManager& element) {
        element.PlaySound(buildingBlockSpawnAudio);
        const Ref<BuildingBlockElement> block = element.node->Get<BuildingBlockElement>();
        block->ApplyModel(model);
        block->Grow();
        RemoveUselessBlocks();
        activeBlocks.push_back(block);
    });
    ElementMapperController& elements = Use<ElementMapperController>();
    const ElementTemplate* const sprout = elements.GetTemplateByElementId(blocks.BuildBlockTemplateMap().WorldTemplate);
    elements.TryCreatePower(sprout, {}, {}, grow);
}

std::optional<int> BuildingBlockSpawnManager::NextBlockId() {
    const Ref<AreaModel> area = Use<WorldReferenceController>().AreaManager->GetLatestAreaModelWithPattern();
    if (!area) return std::nullopt;
    if (Use<ReferenceInventoryController>().HasAll(area->pattern->Needs())) return DrawMissingId();
    const std::vector<PatternBlockEntry>& entries = area->pattern->grid_blocks;
    const std::size_t index = blockEntryIndex % entries.size();
    blockEntryIndex = index + 1;
    return entries[index].build_block_id;
}

// What the newest pattern lacks, and when the backpack has all of that, what any other does.
BlockCounts BuildingBlockSpawnManager::MissingBlocks() const {
    const Ref<AreaModel> area = Use<WorldReferenceController>().AreaManager->GetLatestAreaModelWithPattern();
    if (!area) return {};
    const ReferenceInventoryController& backpack = Use<ReferenceInventoryController>();
    BlockCounts missing = area->pattern->Needs();
    if (backpack.HasAll(missing)) missing = Use<PowerSpawnController>().TotalNeeded();
    for (auto& [id, count] : missing) count = std::max(0, count - backpack.GetCountById(id));
    return missing;
}

// Each block that is missing has the same chance.
std::optional<int> BuildingBlockSpawnManager::DrawMissingId() const {
    std::vector<int> tickets;
    for (const auto [id, count] : MissingBlocks()) tickets.insert(tickets.end(), count, id);
    if (tickets.empty()) return std::nullopt;
    return tickets[Random::Below(std::ssize(tickets))];
}

}  // namespace Kelmo::Junior
