#include "junior/blocks/pattern_card.h"
#include "engine/scene/setting.h"
#include "junior/blocks/block_visuals.h"
#include "junior/building/building_block_controller.h"
#include "junior/world/world_reference_controller.h"

#include <ranges>

namespace Kelmo::Junior {

DESCRIBE(PatternCard, extends<Component>(),
    child<&T::shapeLayout>("shapes"), child<&T::shapePatternGrid>("grid"), child<&T::elementIconShapes>("beside"),
    child<&T::graphemeLayout>("letters"), child<&T::graphemeParent>("line"), child<&T::elementIconGraphemes>("above"),
    property<&T::baseSquareSize, &T::spacing>())

static void DestroyChildren(Node& parent) {
    for (const Ref<Node>& child : parent.Children()) child->Destroy();
}

// Shrinks what needs more than there is room for, and lets the rest grow up to so many times.
static void Fit(Node& node, Vec2 needed, Vec2 room, float largest = 1) {
    const float scale = std::min({largest, room.x / needed.x, room.y / needed.y});
    node.size = needed;
    node.scale = {scale, scale, 1};
}

void PatternCard::ApplyModel(Pattern& pattern) {
    const EBuildType buildType = Use<WorldReferenceController>().CurrentBuildType();
    graphemeLayout->SetActive(buildType == EBuildType::graphemes);
    shapeLayout->SetActive(buildType != EBuildType::graphemes);
    ResetShapeGrid();
    DestroyChildren(*graphemeParent->node);
    if (buildType == EBuildType::shapes && !pattern.grid_blocks.empty()) GeneratePatternGrid(pattern);
    if (buildType == EBuildType::graphemes) GenerateGraphemeLine(pattern.grid_blocks);
    SetElementImage(pattern);
}

void PatternCard::ResetShapeGrid() { DestroyChildren(*shapePatternGrid->node); }

Ref<Node> PatternCard::AddVisual(Node& parent) const {
    return node->stage.templates.Instantiate(Use<BuildingBlockController>().BuildBlockTemplateMap().VisualTemplate,
                                             parent);
}

void PatternCard::GeneratePatternGrid(const Pattern& pattern) {
    std::map<Cell, Ref<BuildingBlockModel>> models;
    for (const PatternBlockEntry& entry : pattern.grid_blocks)
        if (const Ref<BuildingBlockModel> model = Use<BuildingBlockController>().GetModel(entry.build_block_id))
            models[entry.PatternBlockPosition()] = model;
    const auto [left, right] = std::ranges::minmax(pattern.grid_blocks, {}, &PatternBlockEntry::x);
    const auto [bottom, top] = std::ranges::minmax(pattern.grid_blocks, {}, &PatternBlockEntry::y);

    shapePatternGrid->columns = right.x - left.x + 1;
    shapePatternGrid->cell = {baseSquareSize, baseSquareSize};
    shapePatternGrid->spacing = {spacing, spacing};
    const Vec2 cells{static_cast<float>(shapePatternGrid->columns), top.y - bottom.y + 1.0f};
    Fit(*shapePatternGrid->node, cells * (baseSquareSize + spacing), {118, 118}, 2);

    for (int y = top.y; y >= bottom.y; --y)
        for (int x = left.x; x <= right.x; ++x) {
            const auto visual = AddVisual(*shapePatternGrid->node)->Get<ShapeBlockVisual>();
            models.contains({x, y}) ? visual->ApplyModel(*models[{x, y}]) : visual->SetEmpty();
        }
}

void PatternCard::GenerateGraphemeLine(std::vector<PatternBlockEntry>& entries) {
    std::ranges::sort(entries, {}, &PatternBlockEntry::x);
    float width = 0;
    for (const PatternBlockEntry& entry : entries) {
        const Ref<BuildingBlockModel> model = Use<BuildingBlockController>().GetModel(entry.build_block_id);
        if (!model) {
            Log().Error("Missing GraphemeBlockModel for ID {0}", entry.build_block_id);
            continue;
        }
        const auto visual = AddVisual(*graphemeParent->node)->Get<GraphemeBlockVisual>();
        visual->ApplyModel(*model);
        visual->SetSignPostMode();
        width += visual->node->preferred.x + graphemeParent->spacing;
    }
    Fit(*graphemeParent->node, {width, 66}, {node->size.x, 66});
}

void PatternCard::SetElementImage(const Pattern& pattern) {
    const ElementTemplate* const element = pattern.GetElement();
    for (const Ref<Picture>& icon : {elementIconShapes, elementIconGraphemes}) {
        icon->SetEnabled(element);
        if (element) icon->sprite = node->stage.Shared<Sprites>().Get(element->model->silhouette_icon);
    }
}

}  // namespace Kelmo::Junior
