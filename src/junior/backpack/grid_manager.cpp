#include "junior/backpack/grid_manager.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "junior/audio/audio_controller.h"
#include "junior/backpack/backpack_state_handler.h"
#include "junior/video/fade_to_black_controller.h"
#include "junior/world/reference_inventory_controller.h"
#include "junior/world/world_reference_controller.h"
#include "ui/layout/ui_extension.h"

namespace Kelmo::Junior {

DESCRIBE(GridManager, extends<Component>(),
    child<&T::gridTransform>("grid"), child<&T::canvasGroup>("grid"), child<&T::gridBackground>("board"),
    child<&T::animationHolder>("celebration"))

static constexpr float cellSize = GridController::GridCellSize;
static constexpr Vec2 animateInPosition{0, -100};
static constexpr Vec3 smallScale{0.25f, 0.25f, 1};

void GridManager::OnCreated() {
    Use<WorldReferenceController>().GridTransform = Use<GridController>().GridTransform = gridTransform;
    gridBackground->sprite->borders = {64, 64, 64, 64};
    UIExtension::SetVisible(*canvasGroup, false);
}

void GridManager::OnEnabled() {
    GridController& grid = Use<GridController>();
    grid.OnGridOpened.Add(WhileOn(), [this] { EnableGrid(); });
    grid.OnGridClosed.Add(WhileOn(), [this] { DisableGrid(); });
    grid.OnBlockAdded.Add(WhileOn(), [this](const GridBlockEntry& entry) { OnBlockAdded(entry); });
    grid.OnBlockRemoved.Add(WhileOn(), [this](const GridBlockEntry& entry) { OnBlockRemoved(entry); });
    grid.OnPatternMatch.Add(WhileOn(), [this](const PatternMatchEvent& match) { OnPatternMatch(match); });
    grid.OnElementCreated.Add(WhileOn(), [&grid](ElementBehaviourManager&) { grid.IsGridDisabled = false; });
    Use<FadeToBlackController>().OnVeilTapped.Add(WhileOn(), [&grid] {
        if (grid.IsGridOpen) grid.OnBackpackTapped();  // which closes it
    });
    grid.CheckClosestCell = Guarded(*this, [this](const Node& dragged) { return CheckClosestCell(dragged); });
}

// Whatever the last world has left on the grid is of no use in this one.
void GridManager::OnStarted() {
    GridController& grid = Use<GridController>();
    grid.IsGridDisabled = false;
    grid.ResetGrid();
    InitGridForInitialSize();
    grid.CloseGrid();
}

void GridManager::OnDisabled() { Use<GridController>().CheckClosestCell = nullptr; }

// ---- cells ----

void GridManager::InitGridForInitialSize() {
    if (gridMap.empty()) SetupGrid();
    UpdateVisibleCells();
}

void GridManager::SetupGrid() {
    gridMaxBounds = Use<GridController>().GridMaxBounds();
    for (int y = 0; y < gridMaxBounds.y; ++y)
        for (int x = 0; x < gridMaxBounds.x; ++x) {
            const auto cell = node->stage.templates.Instantiate("grid_cell", *gridTransform)->Get<GridCellDropTarget>();
            cell->GridPos = {x, y};
            availableCells.push_back(gridMap[cell->GridPos] = cell);
        }
}

std::pair<Cell, Cell> GridManager::VisibleWindow(Cell maxBounds, Cell minBounds) {
    const Cell first{std::max(0, (maxBounds.x - minBounds.x) / 2), std::max(0, (maxBounds.y - minBounds.y) / 2)};
    return {first, {std::min(maxBounds.x, first.x + minBounds.x), std::min(maxBounds.y, first.y + minBounds.y)}};
}

void GridManager::UpdateVisibleCells() {
    const auto inUnits = [](Cell cells) { return Vec2{cells.x * cellSize, cells.y * cellSize}; };
    const auto [first, end] = VisibleWindow(gridMaxBounds, Use<GridController>().GridMinBounds());
    gridTransform->size = inUnits(end - first);
    for (const auto& [at, cell] : gridMap) {
        cell->node->SetActive(at.x >= first.x && at.x < end.x && at.y >= first.y && at.y < end.y);
        cell->node->position = inUnits(at - first) + (Vec2{cellSize, cellSize} - gridTransform->size) * 0.5f;
    }
}

Ref<GridCellDropTarget> GridManager::CheckClosestCell(const Node& dragged) const {
    constexpr float reach = cellSize + 10;
    const Vec2 middle = gridTransform->ToStage().Inverse() * dragged.StagePosition().Flat();
    Ref<GridCellDropTarget> closest;
    float least = INFINITY;
    for (const Ref<GridCellDropTarget>& cell : availableCells) {
        const Vec2 way = cell->node->position - middle;
        const bool touches = cell->node->IsActive() && std::abs(way.x) < reach && std::abs(way.y) < reach;
        if (!touches || way.Length() >= least) continue;
        least = way.Length();
        closest = cell;
    }
    return closest;
}

void GridManager::OnBlockAdded(const GridBlockEntry& entry) {
    const Ref<GridCellDropTarget> cell = gridMap.at(entry.gridPosition);
    Node& block = entry.ReferenceBehaviour->View();
    block.SetParent(*cell->node);
    block.position = {};
    std::erase(availableCells, cell);
}

void GridManager::OnBlockRemoved(const GridBlockEntry& entry) {
    if (const auto cell = GetValueOrDefault(gridMap, entry.gridPosition)) availableCells.push_back(cell);
}

// ---- coming and going ----

void GridManager::EnableGrid() {
    SafeKill(sequence);
    InitGridForInitialSize();
    Use<FadeToBlackController>().Dim(true);
    gridTransform->position = animateInPosition;
    gridTransform->scale = smallScale;
    sequence = Animate()
                   .Wait(0.75f)
                   .Append(To<&Node::position, &Vec2::y>(*gridTransform, 0, 0.75f, ease::InOutBack))
                   .Join(To<&Node::scale>(*gridTransform, {1, 1, 1}, 0.75f, ease::InOutBack))
                   .Join(To<&CanvasGroup::alpha>(*canvasGroup, 1, 0.75f))
                   .Eased(ease::OutQuad)
                   .WhenDone([this] { TakeInput(true); });
}

void GridManager::DisableGrid() {
    SafeKill(sequence);
    TakeInput(false);
    Use<FadeToBlackController>().Dim(false);
    sequence = Animate()
                   .Append(To<&CanvasGroup::alpha>(*canvasGroup, 0, 0.25f))
                   .Join(To<&Node::scale>(*gridTransform, smallScale, 0.25f))
                   .Join(To<&Node::position, &Vec2::y>(*gridTransform, animateInPosition.y, 0.25f));
}

// ---- a finished pattern ----

// Its blocks stay on the grid until the show is over, where they would match a second time if it could be opened.
void GridManager::OnPatternMatch(const PatternMatchEvent& match) {
    SafeKill(sequence, true);
    TakeInput(false);
    Use<GridController>().IsGridDisabled = true;
    if (Use<WorldReferenceController>().CurrentBuildType() == EBuildType::graphemes) return ReadOut(match);
    CreationAnimation(match);
}

// Sound by sound, and then the whole word.
void GridManager::ReadOut(const PatternMatchEvent& match) {
    constexpr float pause = 0.25f;
    const Ref<BackpackStateHandler> backpack = Use<WorldReferenceController>().BackpackStateHandler;
    backpack->ToggleBackpackState(false);
    patternMatchSequence = Animate(EndsWhen::SwitchedOff).WhenDone([this, backpack, match] {
        backpack->ToggleBackpackState(true);
        CreationAnimation(match);
    });
    float at = 0.5f;
    for (const GridBlockEntry& entry : match.entries) at += AddReading(entry, at) + pause;
    patternMatchSequence->Insert(at - pause, [this, word = match.audioClip] {
        Use<AudioController>().PlayVoice(nullptr, word);
    });
}

// Returns how long its sound is.
float GridManager::AddReading(const GridBlockEntry& entry, float at) {
    const Ref<BuildingBlockModel> model = entry.model.As<BuildingBlockModel>();
    const Ref<AudioClip> clip = model->AudioClip;
    if (!clip) Log().Error("could not find clip for grapheme {0}", model->text);
    const float length = clip ? clip->Seconds() : 0, half = std::max(length, 0.05f) / 2;
    Node& block = entry.ReferenceBehaviour->View();
    patternMatchSequence->Insert(at, [this, clip] { Use<AudioController>().PlaySFX(nullptr, clip); })
        .Insert(at, To<&Node::scale>(block, block.scale * 1.15f, half, ease::OutBack))
        .Insert(at + half, To<&Node::scale>(block, block.scale, half, ease::InBack));
    return length;
}

void GridManager::CreationAnimation(const PatternMatchEvent& match) {
    Node& holder = *animationHolder->node;
    for (const GridBlockEntry& entry : match.entries) entry.ReferenceBehaviour->View().MoveTo(holder);
    match.immediateAction();

    const auto heightTo = [&](float y, float seconds) { return To<&Node::position, &Vec2::y>(holder, y, seconds); };
    Animate()
        .Wait(1.5f)
        .Append(To<&Picture::color, &Color::a>(*gridBackground, 0, 0.3f))
        .Append(heightTo(20, 0.3f))
        .Append(heightTo(0, 0.3f))
        .Append(heightTo(20, 0.3f))
        .Append(To<&Node::scale>(holder, {1.3f, 1.3f, 1}, 0.4f))
        .Join(heightTo(-20, 0.4f))
        .Append(To<&Node::scale>(holder, {}, 0.3f))
        .Join(To<&CanvasGroup::alpha>(*animationHolder, 0, 0.5f))
        .Call([this, match] { FinishCreation(match); });
}

void GridManager::FinishCreation(const PatternMatchEvent& match) {
    animationHolder->alpha = 1;
    animationHolder->node->scale = {1, 1, 1};
    animationHolder->node->position = {};
    gridBackground->color = {};
    TryRemovePatternEntries(match.entries);
    match.finalAction();
}

void GridManager::TryRemovePatternEntries(const GridEntries& entries) {
    for (const GridBlockEntry& entry : entries) {
        if (Use<ReferenceInventoryController>().TryRemove(entry.model))
            entry.ReferenceBehaviour->View().Destroy();
        else
            Log().Error("Failed to remove {0}", entry.gridPosition);
    }
}

}  // namespace Kelmo::Junior
