/*
 * Turns the settings of a camera into a projection and a view, and converts points between the
 * world, the viewport, the stage and the screen. The viewport is the hub: conversions to the stage
 * or screen go through shares from 0 to 1, and the ways back end in ViewportRay. Lens and view are
 * computed at each call, so changed fields hold at once.
 */
#include "engine/world/world_camera.h"
#include "engine/drawing/color_table.h"
#include "engine/scene/setting.h"
#include "engine/world/running.h"
#include "engine/world/world.h"

namespace Engine {

DESCRIBE(WorldCamera, extends<Component>(),
    property<&T::fieldOfView, &T::orthographicSize, &T::near, &T::far>(),
    property<&T::order, &T::viewport, &T::clear, &T::background, &T::cullingMask>())

void WorldCamera::OnEnabled() { node->stage.Shared<Running<WorldCamera>>().Add(*this); }

void WorldCamera::OnDisabled() { node->stage.Shared<Running<WorldCamera>>().Remove(*this); }

const Node& WorldCamera::Holder() const { return node->WorldNode() ? *node->WorldNode() : node->stage.Root(); }

Rect WorldCamera::Opening() const {
    // The pivot is the origin of the holder's coordinates. With a size of 64 by 32 and a pivot in
    // the middle, the corner is at -32, -16, and a viewport from 0.5, 0.5 to 1, 1 opens from 0, 0
    // to 32, 16.
    const Vec2 size = Holder().RealSize(), corner = size * Holder().pivot * -1;
    return {corner + size * viewport.min, corner + size * viewport.max};
}

// ---- the lens ----

float WorldCamera::Aspect() const {
    const Vec2 size = target ? PixelRect().Size() : Opening().Size();
    return size.x > 0 && size.y > 0 ? size.x / size.y : 1;
}

Projection WorldCamera::Lens() const {
    if (customProjection) return *customProjection;
    if (orthographicSize <= 0) return PerspectiveLens();
    const Vec2 reach{orthographicSize * Aspect(), orthographicSize};
    return Projection::Orthographic({reach * -1, reach}, near, far);
}

Projection WorldCamera::PerspectiveLens() const {
    const Ref<World> world = target ? nullptr : World::Of(*node);
    const float covered = world ? world->coveredBelow : 0;
    // Only the bottom and the sides grow. With 0.2 covered, the bottom lies at -1.5 times top, so
    // the height is 2.5 times top and the upper 80 percent are the 2 times top of the plain field
    // of view. The share must stay below 1, as it divides.
    const float top = near * std::tan(Radians(fieldOfView) / 2), right = top * Aspect() / (1 - covered);
    return Projection::OffCentre({{-right, -top * (1 + covered) / (1 - covered)}, {right, top}}, near, far);
}

Transform WorldCamera::View() const { return TransformOf(node->StagePosition(), node->StageRotation()).Inverse(); }

bool WorldCamera::Sees(const Bounds3& bounds, Layer layer) const {
    return cullingMask.Has(layer) && Lens().Shows(bounds.Through(View()));
}

// ---- the viewport ----

Vec3 WorldCamera::WorldToViewport(Vec3 point) const {
    const Vec3 seen = View() * point, inCube = Lens() * seen;
    return {(inCube.x + 1) / 2, (inCube.y + 1) / 2, seen.z};
}

Ray WorldCamera::ViewportRay(Vec2 share) const {
    const Projection back = Lens().Inverse();
    const Vec2 inCube = share * 2 - Vec2{1, 1};
    const Vec3 start = back * Vec3{inCube.x, inCube.y, -1}, further = back * Vec3{inCube.x, inCube.y, 0.9f};
    const Transform toWorld = View().Inverse();
    return {toWorld * start, toWorld.Turn(further - start).Normalized()};
}

Vec3 WorldCamera::ViewportToWorld(Vec3 point) const {
    const Ray ray = ViewportRay(point.Flat());
    const Transform view = View();
    // The given z is a depth, but the ray starts on the near plane and may run aslant. For depth
    // 4, a start at 0.3 and a direction whose z is 0.8, it must go 3.7 / 0.8 = 4.625 along.
    return ray.At((point.z - (view * ray.origin).z) / view.Turn(ray.direction).z);
}

// ---- stage and screen ----

Vec2 WorldCamera::ViewportToStage(Vec2 share) const { return Holder().ToStage() * Opening().PointAt(share); }

Vec2 WorldCamera::StageToViewport(Vec2 onStage) const {
    return Opening().ShareAt(Holder().ToStage().Inverse() * onStage);
}

Rect WorldCamera::PixelRect() const {
    if (target) return {target->Pixels() * viewport.min, target->Pixels() * viewport.max};
    const Screen& screen = node->stage.screen;
    const Vec2 middle = screen.pixels * 0.5f;
    // The stage has its origin in the middle of the window, pixels in the lower left corner.
    return Holder().ToStage().BoundsOf(Opening()) * screen.PixelsPerUnit() + Rect{middle, middle};
}

Vec3 WorldCamera::WorldToScreen(Vec3 point) const {
    const Vec3 share = WorldToViewport(point);
    const Vec2 pixel = PixelRect().PointAt(share.Flat());
    return {pixel.x, pixel.y, share.z};
}

Vec3 WorldCamera::ScreenToWorld(Vec3 point) const {
    const Vec2 share = PixelRect().ShareAt(point.Flat());
    return ViewportToWorld({share.x, share.y, point.z});
}

}  // namespace Engine
