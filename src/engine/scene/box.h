// The rectangle of a node, and how it follows that of the parent.
#pragma once

#include "engine/objects/describe.h"
#include "engine/scene/space.h"

namespace Engine {

class Box : public Object {
    DESCRIBED
public:
    // A box holds on to a part of its parent's: it spans that part, grown by `size`, and `position` is the
    // way from that part's pivot point to its own. Without sizes, as in 3D scenes, `position` and `depth`
    // are simply the way from the parent.
    Anchors anchors;
    Vec2 pivot{0.5f, 0.5f};
    Vec2 position;
    float depth = 0;
    Vec2 size;
    Vec3 rotation;  // degrees about the pivot
    Vec3 scale{1, 1, 1};

    // What lies below stands in a world of its own, whose origin is the same wherever this box is. There, "the stage"
    // means that world.
    bool holdsWorld = false;

    // Wishes for a row, column or grid. Where they are negative, the components are asked.
    Vec2 minimum{-1, -1};
    Vec2 preferred{-1, -1};
    Vec2 flexible{-1, -1};  // share of the room that is left over
    bool ignoresLayout = false;
    bool hasWishes = true;  // false switches off the four above

    // As of the last layout.
    Rect rect;          // in own coordinates: the pivot is at (0, 0)
    Transform toStage;  // from own coordinates
    Rect Bounds() const { return toStage.BoundsOf(rect); }  // on the stage

    // Right at any time, for code that has just changed something.
    Vec2 RealSize() const;        // `size`, and the part of the parent that it is added to
    void SetLength(Axis, float);  // of the real size, by changing `size`
    Rect Offsets() const;         // of the lower left and the upper right corner, each from its anchor
    void SetOffsets(Rect);
    Transform ToStage() const;
    Vec3 StagePosition() const { return ToStage().origin; }  // of the pivot
    void SetStagePosition(Vec3);

    // In three dimensions. Tweens take the pairs: To<&Node::LocalRotation, &Node::SetLocalRotation>(...).
    Vec3 LocalPosition() const { return {position.x, position.y, depth}; }
    void SetLocalPosition(Vec3);
    Quaternion LocalRotation() const { return Quaternion::FromEuler(rotation); }
    void SetLocalRotation(Quaternion);
    Quaternion StageRotation() const;  // whatever the scales, also one of 0
    void SetStageRotation(Quaternion);
    Vec3 Right() const { return StageRotation() * way::right; }
    Vec3 Up() const { return StageRotation() * way::up; }
    Vec3 Forward() const { return StageRotation() * way::forward; }
    void LookAt(Vec3 onStage, Vec3 up = way::up);
    void TurnAround(Vec3 onStage, Vec3 axis, float degrees);  // moves and turns it

protected:
    Transform ToParent(Vec2 parentSize) const;
    void SetToParent(const Transform&);
    Transform ParentToStage() const;
    void FollowPlaceOfParent();  // makes `toStage` follow the parent's
    void TakeLength(Axis);  // makes `rect` follow the parent's

    Box* outer = nullptr;  // the parent's

private:
    Vec2 Anchor(Vec2 parentSize) const;
    Quaternion ParentRotation() const;
};

}  // namespace Engine
