#include "junior/building/building_block_controller.h"
#include "core/utilities/extensions.h"
#include "junior/building/pattern_controller.h"
#include "junior/cache/runtime_asset_controllers.h"
#include "junior/elements/element_mapper_controller.h"
#include "junior/world/world_reference_controller.h"

namespace Kelmo::Junior {

static constexpr BuildBlockTemplateMap buildingBlockTemplateMaps[] = {
    {EBuildType::shapes, EElementId::ShapeBlock, "shape_inventory_item", "shape_block_visual", "shape_block_ui"},
    {EBuildType::graphemes, EElementId::GraphemeBlock, "grapheme_inventory_item", "grapheme_block_visual",
     "grapheme_block_ui"},
};

const BuildBlockTemplateMap& BuildingBlockController::BuildBlockTemplateMap() const {
    const EBuildType buildType = Use<WorldReferenceController>().CurrentBuildType();
    for (const Junior::BuildBlockTemplateMap& map : buildingBlockTemplateMaps)
        if (map.BuildType == buildType) return map;
    throw std::logic_error("this world has no kind of blocks");
}

bool BuildingBlockController::IsWorldUsingBuildingBlocks() const {
    const WorldReferenceController& world = Use<WorldReferenceController>();
    return world.IsIn(EWorldType::tutorial) || world.IsIn(EWorldType::regular);
}

Ref<BuildingBlockModel> BuildingBlockController::GetModel(int blockId) const {
    const Ref<BuildingBlockModel> model = GetValueOrDefault(buildBlocksMap, blockId);
    if (!model) Log().Error("Id {0} doesn't exist in the build block map", blockId);
    return model;
}

// ---- a new world ----

void BuildingBlockController::OnWorldLoaded(const WorldModel& world) {
    buildBlocksMap.clear();
    if (!IsWorldUsingBuildingBlocks() || world.build_blocks.empty()) return;
    if (world.BuildType() == EBuildType::none) return Log().Error("Unsupported build type: {0}", "none");

    for (const Ref<BuildingBlockModel>& sent : world.build_blocks)
        buildBlocksMap[sent->id] = Convert(*sent, world.BuildType());
    DownloadBlockAudioClips();
    AssignElementsToAreas(world);
    Use<PatternController>().AssignWorldPatterns(world);
    BuildingBlocksLoaded();
    Log().Info("Done adding building blocks");
}

Ref<BuildingBlockModel> BuildingBlockController::Convert(const BuildingBlockModel& sent, EBuildType buildType) const {
    if (buildType == EBuildType::graphemes) return Make<GraphemeBlockModel>(sent);
    return Make<ShapeBlockModel>(sent, shapeSpriteMap);
}

void BuildingBlockController::DownloadBlockAudioClips() {
    for (const auto& [id, block] : buildBlocksMap) {
        if (!block->HasAudio()) continue;
        Use<RuntimeAudioController>().Load(block->audio_url, [block](const Ref<AudioClip>& clip) {
            block->AudioClip = clip;
            if (!clip) Log().Error("[Blocks] Failed to load audio for block {0}: {1}", block->id, block->audio_url);
        });
    }
}

void BuildingBlockController::AssignElementsToAreas(const WorldModel& world) {
    for (const Ref<AreaModel>& area : world.areas) {
        if (!area->element_id) continue;
        const auto element = Use<ElementMapperController>().GetTemplateByElementId(EElementId(*area->element_id));
        if (CanAssignElementToArea(element, *area)) area->pattern->SetElement(element);
    }
}

bool BuildingBlockController::CanAssignElementToArea(const ElementTemplate* element, const AreaModel& area) {
    if (!element) Log().Error("{0} is not a valid element", *area.element_id);
    return element && area.pattern;
}

}  // namespace Kelmo::Junior
