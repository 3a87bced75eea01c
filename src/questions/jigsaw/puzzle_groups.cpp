#include "questions/jigsaw/puzzle_groups.h"
#include "questions/jigsaw/puzzle_item.h"

namespace Kelmo::App::Mission {

void GroupIdHelper::ChangeGroupId(const PuzzlePieces& pieces, int from, int to) {
    for (const Ref<PuzzleItem>& piece : pieces)
        if (piece->groupId == from) piece->groupId = to;
}

void GroupIdHelper::MoveGroup(const PuzzlePieces& pieces, int groupId, Vec2 distance) {
    for (const Ref<PuzzleItem>& piece : pieces)
        if (piece->groupId == groupId) piece->node->position = piece->node->position + distance;
}

Vec2 PuzzleSlaveSibling::WayToPlace() const {
    return PuzzleSlaveItem->node->position + ExpectedMasterPosition - PuzzleMasterItem->node->position;
}

bool PuzzleSlaveSibling::AttractMaster() const {
    if (WayToPlace().Length() >= THRESHOLD) return false;
    PuzzleMasterItem->node->position = PuzzleSlaveItem->node->position + ExpectedMasterPosition;
    GroupItems();
    return true;
}

bool PuzzleSlaveSibling::AttractMasterGroup() const {
    if (WayToPlace().Length() >= THRESHOLD) return false;
    GroupIdHelper::MoveGroup(*PuzzleMasterItem->PiecesList, PuzzleMasterItem->groupId, WayToPlace());
    GroupItems();
    return true;
}

void PuzzleSlaveSibling::GroupItems() const {
    PuzzleItem &master = *PuzzleMasterItem, &slave = *PuzzleSlaveItem;
    if (!master.IsGrouped()) master.groupId = slave.IsGrouped() ? slave.groupId : GroupIdHelper::GenGroupId();
    if (slave.IsGrouped()) GroupIdHelper::ChangeGroupId(*master.PiecesList, slave.groupId, master.groupId);
    slave.groupId = master.groupId;
    master.HighLight();
}

}  // namespace Kelmo::App::Mission
