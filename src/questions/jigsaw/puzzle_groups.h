// How pieces find their neighbours and stay with them. A group is all pieces with one id; it only ever grows.
#pragma once

#include "core/engine.h"
#include "engine/objects/ref.h"
#include "engine/scene/geometry.h"

#include <vector>

namespace Kelmo::App::Mission {

class PuzzleItem;
using PuzzlePieces = std::vector<Ref<PuzzleItem>>;

class GroupIdHelper {
public:
    static int GenGroupId() { return ++idCounter; }
    static void ChangeGroupId(const PuzzlePieces&, int from, int to);
    static void MoveGroup(const PuzzlePieces&, int groupId, Vec2 distance);

private:
    static inline int idCounter = 0;
};

// What a piece, the master, knows of one of its neighbours.
struct PuzzleSlaveSibling {
    static constexpr int THRESHOLD = 90;  // nearer than this to its place, a piece snaps

    // Whether it was near enough to be drawn to the neighbour: alone, or with its group.
    bool AttractMaster() const;
    bool AttractMasterGroup() const;
    void GroupItems() const;
    Vec2 WayToPlace() const;

    PuzzleItem* PuzzleMasterItem;
    PuzzleItem* PuzzleSlaveItem;
    Vec2 ExpectedMasterPosition;  // seen from the neighbour
};

}  // namespace Kelmo::App::Mission
