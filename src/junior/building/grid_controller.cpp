#include "junior/building/grid_controller.h"
#include "core/utilities/extensions.h"
#include "junior/elements/element_mapper_controller.h"
#include "junior/elements/hop_beside.h"
#include "junior/looks/particle_effect.h"
#include "junior/world/camera_controller.h"
#include "junior/world/reference_inventory_controller.h"
#include "junior/world/world_reference_controller.h"

namespace Kelmo::Junior {

DESCRIBE(GridCellDropTarget, extends<Component>())

static constexpr Cell minBoundsShapes{4, 4}, maxBoundsShapes{4, 4};
static constexpr Cell minBoundsGraphemes{3, 1}, maxBoundsGraphemes{5, 1};

Cell GridController::GridMaxBounds() const {
    switch (Use<WorldReferenceController>().CurrentBuildType()) {
        case EBuildType::shapes: return maxBoundsShapes;
        case EBuildType::graphemes: return {std::max(maxBoundsGraphemes.x, GridMinBounds().x), maxBoundsGraphemes.y};
        default: return {};
    }
}

Cell GridController::GridMinBounds() const {
    switch (Use<WorldReferenceController>().CurrentBuildType()) {
        case EBuildType::shapes: return minBoundsShapes;
        case EBuildType::graphemes: return {Use<PatternController>().GetLargestPatternLength(), minBoundsGraphemes.y};
        default: return {};
    }
}

// ---- opening and closing ----

void GridController::EnableGridAndBuildMode() {
    if (IsGridDisabled) return;
    OpenGrid();
    Use<CameraController>().ChangeCameraToBuildMode();
}

void GridController::OpenGrid() {
    OnGridOpened();
    IsGridOpen = true;
}

void GridController::CloseGrid() {
    IsGridOpen = false;
    OnGridClosed();
    Use<CameraController>().ChangeCameraToPlayMode();
}

// ---- blocks ----

bool GridController::TryAddBlock(const GridBlockEntry& entry) {
    if (std::ranges::find(entries, entry) != entries.end()) {
        Log().Info("Tried to add block in already filled position {0}", entry.gridPosition);
        return false;
    }
    entries.push_back(entry);
    OnBlockAdded(entry);
    TryMakePattern();
    return true;
}

void GridController::RemoveBlock(const GridBlockEntry& entry) {
    if (std::erase(entries, entry) == 0) return Log().Info("Block doesnt exist in position {0}", entry.gridPosition);
    OnBlockRemoved(entry);
}

void GridController::RemoveBlockEntries(const GridEntries& removed) {
    for (const GridBlockEntry& entry : removed) RemoveBlock(entry);
}

void GridController::ResetGrid() { RemoveBlockEntries(GridEntries(entries.rbegin(), entries.rend())); }

void GridController::LoopThroughEntries(const std::function<void(const GridBlockEntry&)>& action) const {
    std::ranges::for_each(entries, action);
}

bool GridController::CanPatternBeMade(const Pattern& pattern) const {
    return Use<ReferenceInventoryController>().HasAll(pattern.Needs());
}

bool GridController::CanMakeSinglePattern() const {
    const Ref<PlacedAreas> areaManager = Use<WorldReferenceController>().AreaManager;
    const auto canBeMade = [&](const Ref<AreaModel>& area) { return CanPatternBeMade(*area->pattern); };
    return areaManager && std::ranges::any_of(areaManager->GetUnlockedAreaModelsAvailable(), canBeMade);
}

// ---- from a pattern to its element ----

void GridController::TryMakePattern() {
    const std::optional<PatternController::Match> match = Use<PatternController>().TryMatch(entries);
    if (!match) return;
    const auto finish = [this, match] {
        RemoveBlockEntries(match->entries);
        CreateElement(match->pattern->GetElement());
    };
    if (!GridTransform) return finish();  // there is no view to present it
    OnPatternMatch({match->entries, [this] { CloseGrid(); }, finish, match->pattern->AudioClip});
}

// In front of the main character, or where there is water, beside it: at its feet, nobody would see what is small.
Vec3 GridController::SpawnPoint() const {
    const Vec3 above = Use<WorldReferenceController>().MainCharacter->StagePosition() + way::up * 5;
    for (const Vec3 direction : {way::back, way::left, way::right}) {
        const Vec3 beside = above + direction * 1.2f;
        if (Use<AreaController>().Contains(HexCoord::At(beside, AreaController::HexSize))) return beside;
    }
    return above;
}

// A tree or a hut would hide the main character that it lands in front of.
void GridController::MakeRoomFor(const ElementBehaviourManager& element) const {
    constexpr float hidesFrom = 1.4f;
    if (element.Look().Bounds().max.y - element.Position().y < hidesFrom) return;
    HopBeside(*Use<WorldReferenceController>().MainCharacter->Get<ElementBehaviourManager>(), element);
}

void GridController::CreateElement(const ElementTemplate* built) {
    SafeKill(createElementSequence, true);
    const Ref<ElementBehaviourManager> element = Use<ElementMapperController>().CreateElement(built, SpawnPoint());
    if (!element) return;
    MakeRoomFor(*element);
    Node& made = *element->node;
    made.scale = {};
    element->DisableElementInteractivity();

    element->PlaySound("junior/created");
    ParticleEffect::ShowAt(made, "junior_confetti");

    Sequence& wobble = Animate();
    for (const float lean : {-6, 6, -8, 8, -12}) wobble.Append(To<&Node::rotation, &Vec3::z>(made, lean, 0.15f));
    wobble.Append(To<&Node::rotation, &Vec3::z>(made, 12, 0.5f, ease::OutQuart));
    createElementSequence = Animate()
                                .Append(To<&Node::scale>(made, {1, 1, 1}, 0.4f))
                                .Join(To<&Node::position, &Vec2::y>(made, 5.3f, 1.25f))
                                .Join(wobble)
                                .Append(To<&Node::position, &Vec2::y>(made, 0, 0.2f, ease::InCubic))
                                .Join(To<&Node::rotation, &Vec3::z>(made, 0, 0.2f, ease::InCubic))
                                .Call([this, element] { FinishCreation(element); });
}

void GridController::FinishCreation(const Ref<ElementBehaviourManager>& element) {
    if (!element) return;  // it has gone with its world
    Use<CameraController>().RequestCameraToPlayMode();
    ShowWhatIsBehind(*element);
    ComeIntoSight(*element);
    element->EnableElementInteractivity();
    OnElementCreated(*element);
}

}  // namespace Kelmo::Junior
