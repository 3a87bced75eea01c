#include "questions/jigsaw/puzzle_item.h"
#include "core/audio/audio_signals.h"
#include "engine/scene/stage.h"

namespace Kelmo::App::Mission {

DESCRIBE(PuzzleItem)

int TouchCount(const Stage& stage) {
    return static_cast<int>(std::ranges::count_if(stage.pointers.All(), &Pointer::isDown));
}

void PuzzleItem::InitSiblings(int index, int stride, const PuzzlePieces& pieces) {
    PiecesList = &pieces;
    SlaveSiblings.clear();
    const auto add = [&](int neighbour) {
        SlaveSiblings.push_back({this, pieces[neighbour].Get(), node->position - pieces[neighbour]->node->position});
    };
    if (index % stride >= 1) add(index - 1);
    if (index + 1 < std::ssize(pieces) && (index + 1) % stride >= 1) add(index + 1);
    if (index - stride >= 0) add(index - stride);
    if (index + stride < std::ssize(pieces)) add(index + stride);
}

void PuzzleItem::OnStarted() {
    originalscale = node->scale.x;
    animator = node->GetBelow<Animator>();
}

PuzzlePieces PuzzleItem::Group() {
    PuzzlePieces group;
    for (const Ref<PuzzleItem>& piece : *PiecesList)
        if (piece.Get() == this || (IsGrouped() && piece->groupId == groupId)) group.push_back(piece);
    return group;
}

void PuzzleItem::PlaySound(std::string_view name) { bus->Publish(AudioSignals::cmd_Sfx_Play, std::string(name)); }

// ---- Moving by itself

void PuzzleItem::SetAnimatedDestination(Vec2 destination) {
    destinationPosition = destination;
    animate = true;
}

void PuzzleItem::OnUpdate(float seconds) {
    constexpr float nearEnough = 2;
    if (!animate) return;
    const float share = std::clamp(seconds * 0.5f * ANIMATIONSPEED, 0.0f, 1.0f);
    node->position = node->position + (destinationPosition - node->position) * share;
    if ((destinationPosition - node->position).Length() >= nearEnough) return;
    isInitializing = animate = false;
    bus->Publish(PuzzleSignals::cmd_PieceShuffleEnd);
}

void PuzzleItem::CenterAll() {
    Vec2 sum;
    for (const Ref<PuzzleItem>& piece : *PiecesList) sum = sum + piece->node->position;
    const Vec2 from = node->position, to = from - sum * (1.0f / static_cast<float>(PiecesList->size()));
    const auto slide = [&](Axis axis, float seconds) {
        return FromTo(from.*axis, to.*axis, seconds, [this, axis](float place) {
            Vec2 step;
            step.*axis = place - node->position.*axis;
            GroupIdHelper::MoveGroup(*PiecesList, groupId, step);
        });
    };
    Animate(EndsWhen::SwitchedOff).Append(slide(&Vec2::x, 0.6f)).Join(slide(&Vec2::y, 0.5f));
}

void PuzzleItem::HighLight() { animator->Play("PuzzleHighligthAnim"); }

void PuzzleItem::AnimateGroup() {
    for (const Ref<PuzzleItem>& piece : *PiecesList) piece->HighLight();
}

// ---- Under the finger

void PuzzleItem::Lift(bool on) {
    if (originalscale == 0) return;
    const float size = originalscale * (on && !IsGrouped() ? 1.1f : 1);
    node->scale = {size, size, 1};
}

void PuzzleItem::RaiseGroup() {
    for (const Ref<PuzzleItem>& piece : Group()) piece->node->SetOrder(tableRect->Children().size() - 1);
}

void PuzzleItem::OnPointerDown(Pointer&) {
    if (!isInitializing) Lift(true);
}

void PuzzleItem::OnBeginDrag(Pointer&) {
    if (isInitializing) return;
    PlaySound("sfx://puzzle-game/pickup");
    RaiseGroup();
    Lift(true);
}

// Two fingers zoom.
void PuzzleItem::OnDrag(Pointer& pointer) {
    if (!isInitializing && TouchCount(node->stage) <= 1) UpdateAllPositions(ProcessPositionToInsideScreen(pointer));
}

void PuzzleItem::OnEndDrag(Pointer&) {
    if (isInitializing) return;
    Lift(false);
    if (!Snap()) return PlaySound("sfx://puzzle-game/drop-incorrect");
    while (SnapGroup()) {}  // it may lie between two others
    PlaySound("sfx://puzzle-game/drop-correct");
    if (!isPuzzleCompleted() || !OnPuzzleCompleted) return;
    AnimateGroup();
    OnPuzzleCompleted();
}

// Without the margins that the knobs reach into: those may hang over the table's edge.
Rect PuzzleItem::GetBounds() {
    constexpr Rect inner{{-0.3f, -0.3f}, {0.3f, 0.3f}};
    Rect all = node->ToStage().BoundsOf(inner);
    for (const Ref<PuzzleItem>& piece : Group()) {
        const Rect one = piece->node->ToStage().BoundsOf(inner);
        all = {{std::min(all.min.x, one.min.x), std::min(all.min.y, one.min.y)},
               {std::max(all.max.x, one.max.x), std::max(all.max.y, one.max.y)}};
    }
    return all;
}

Vec2 PuzzleItem::ProcessPositionToInsideScreen(const Pointer& pointer) {
    const auto [canvasMin, canvasMax] = tableRect->Bounds();
    const Rect group = GetBounds();
    const Vec2 here = node->StagePosition().Flat();
    Vec2 target = pointer.position;
    for (const Axis axis : {&Vec2::x, &Vec2::y}) {
        const float delta = target.*axis - here.*axis;
        const bool leavesTable =
            delta < 0 ? group.min.*axis + delta < canvasMin.*axis : group.max.*axis + delta > canvasMax.*axis;
        if (leavesTable) target.*axis = here.*axis;
    }
    return target;
}

void PuzzleItem::UpdateAllPositions(Vec2 position) {
    const Vec2 old = node->StagePosition().Flat();
    node->SetStagePosition({position.x, position.y, 0});
    UpdateOtherPositions(position - old);
}

void PuzzleItem::UpdateOtherPositions(Vec2 difference) {
    for (const Ref<PuzzleItem>& piece : Group())
        if (piece.Get() != this)
            piece->node->SetStagePosition(piece->node->StagePosition() + Vec3{difference.x, difference.y, 0});
}

// ---- Snapping

bool PuzzleItem::SnapItem() { return std::ranges::any_of(SlaveSiblings, &PuzzleSlaveSibling::AttractMaster); }

bool PuzzleItem::SnapGroup() {
    for (const Ref<PuzzleItem>& piece : Group())
        for (const PuzzleSlaveSibling& sibling : piece->SlaveSiblings)
            if (sibling.PuzzleSlaveItem->groupId != groupId && sibling.AttractMasterGroup()) return true;
    return false;
}

bool PuzzleItem::isPuzzleCompleted() const {
    const auto isJoined = [this](const Ref<PuzzleItem>& piece) { return piece->groupId == groupId; };
    return IsGrouped() && std::ranges::all_of(*PiecesList, isJoined);
}

}  // namespace Kelmo::App::Mission
