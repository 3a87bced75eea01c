#include "junior/island/building_block_spawn_manager.h"
#include "engine/objects/random.h"
#include "junior/audio/audio_controller.h"
#include "junior/building/building_block_controller.h"
#include "junior/components/building_block_element.h"
#include "junior/elements/element_mapper_controller.h"
#include "junior/games/learning_game_controller.h"
#include "junior/travel/world_api_controller.h"
#include "junior/video/video_player_controller.h"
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
    const PowerSpawnController& powers = Use<PowerSpawnController>();
    return !powers.IsBlockingPowers() && !Use<AudioController>().IsVoiceLinePlaying() &&
           !Use<VideoPlayerController>().VideoIsPlaying() && !Use<LearningGameController>().IsGamePlaying() &&
           !AnyBlockVisibleToCamera() && !powers.AllBlocksCollected();
}

// A corner at the edge of the window, or a block behind the backpack or a tree, is of no use to a child.
static bool CanBeTouched(const ElementBehaviourManager& block) {
    const Ref<WorldCamera> camera = Use<WorldReferenceController>(block.node->stage).Camera;
    if (!camera || !block.Look().IsVisible()) return false;
    const Vec2 middle = camera->WorldToStage(block.Look().Bounds().Centre());
    const Stage& stage = block.node->stage;
    return stage.Root().Bounds().Contains(middle) && stage.TopmostAt(middle).Get() == block.node;
}

bool BuildingBlockSpawnManager::AnyBlockVisibleToCamera() const {
    return std::ranges::any_of(activeBlocks, [](const auto& block) { return block && CanBeTouched(*block); });
}

void BuildingBlockSpawnManager::RemoveActiveBlock(Node& block) {
    std::erase(activeBlocks, block.Get<ElementBehaviourManager>());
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
        activeBlocks.push_back(element);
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

// Each block that is missing has the same chance.
std::optional<int> BuildingBlockSpawnManager::DrawMissingId() const {
    std::vector<int> tickets;
    for (const auto [id, needed] : Use<PowerSpawnController>().TotalNeeded())
        tickets.insert(tickets.end(), std::max(0, needed - Use<ReferenceInventoryController>().GetCountById(id)), id);
    if (tickets.empty()) return std::nullopt;
    return tickets[Random::Below(std::ssize(tickets))];
}

}  // namespace Kelmo::Junior
