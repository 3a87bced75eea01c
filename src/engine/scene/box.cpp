#include "engine/scene/box.h"
#include "engine/scene/setting.h"

namespace Engine {

DESCRIBE(Box,
    property<&T::anchors, &T::pivot, &T::position, &T::depth, &T::size, &T::rotation, &T::scale>(),
    property<&T::minimum, &T::preferred, &T::flexible, &T::ignoresLayout, &T::hasWishes>(),
    accessors<&T::LocalPosition, &T::SetLocalPosition>("place"),
    part<&T::preferred, &Vec2::x>("width"),
    part<&T::preferred, &Vec2::y>("height"),
    accessors<&T::Offsets, &T::SetOffsets>("offsets"))

Vec2 Box::RealSize() const { return outer ? size + outer->RealSize() * anchors.Share() : size; }

void Box::SetLength(Axis axis, float length) { size.*axis += length - RealSize().*axis; }

Rect Box::Offsets() const { return {position - size * pivot, position + size * (Vec2{1, 1} - pivot)}; }

void Box::SetOffsets(Rect offsets) {
    size = offsets.Size();
    position = offsets.min + size * pivot;
}

// ---- between the parent's coordinates and one's own ----

// Where the box would have its pivot without `position`, from the parent's own pivot.
Vec2 Box::Anchor(Vec2 parentSize) const {
    if (outer->holdsWorld) return {};
    return parentSize * (anchors.min + anchors.Share() * pivot - outer->pivot);
}

Transform Box::ToParent(Vec2 parentSize) const {
    const Vec2 place = Anchor(parentSize) + position;
    return Transform::Of({place.x, place.y, depth}, rotation, scale);
}

Transform Box::ParentToStage() const { return outer->holdsWorld ? Transform() : outer->ToStage(); }

Transform Box::ToStage() const { return outer ? ParentToStage() * ToParent(outer->RealSize()) : Transform(); }

void Box::FollowPlaceOfParent() {
    const Transform toParent = ToParent(outer->rect.Size());
    toStage = outer->holdsWorld ? toParent : outer->toStage * toParent;
}

void Box::SetToParent(const Transform& toParent) {
    position = toParent.origin.Flat() - Anchor(outer->RealSize());
    depth = toParent.origin.z;
    rotation = toParent.Rotation();
    scale = toParent.Scale();
}

void Box::SetStagePosition(Vec3 place) {
    const Transform parent = ParentToStage();
    if (parent.Volume() == 0) return;  // squashed flat: no place within it is right
    const Vec3 inParent = parent.Inverse() * place;
    position = inParent.Flat() - Anchor(outer->RealSize());
    depth = inParent.z;
}

void Box::TakeLength(Axis axis) {
    const float room = outer ? outer->rect.Size().*axis * anchors.Share().*axis : 0;
    const float length = room + size.*axis;
    rect.min.*axis = -length * pivot.*axis;
    rect.max.*axis = length + rect.min.*axis;
}

// ---- in three dimensions ----

void Box::SetLocalPosition(Vec3 place) {
    position = place.Flat();
    depth = place.z;
}

void Box::SetLocalRotation(Quaternion turn) { rotation = TransformOf({}, turn).Rotation(); }

Quaternion Box::ParentRotation() const { return outer && !outer->holdsWorld ? outer->StageRotation() : Quaternion(); }

Quaternion Box::StageRotation() const { return ParentRotation() * LocalRotation(); }

void Box::SetStageRotation(Quaternion turn) { SetLocalRotation(ParentRotation().Inverse() * turn); }

void Box::LookAt(Vec3 point, Vec3 up) { SetStageRotation(Quaternion::Looking(point - StagePosition(), up)); }

void Box::TurnAround(Vec3 point, Vec3 axis, float degrees) {
    const Quaternion turn = Quaternion::About(axis, degrees);
    SetStagePosition(point + turn * (StagePosition() - point));
    SetStageRotation(turn * StageRotation());
}

}  // namespace Engine
