#include "junior/elements/safe_view.h"
#include "junior/colliders/colliders.h"

namespace Kelmo::Junior {

constexpr float epsilon = 1e-6f;

float SafeView::CoverageOf(const Bounds3& bounds) const {
    if (bounds.Size() == Vec3()) {
        const Vec3 seen = camera.WorldToViewport(bounds.min);
        return seen.z > 0 && ClampToSafeRect(seen.Flat()) == seen.Flat() ? 1 : 0;
    }
    const std::optional<Rect> whole = PictureOf(bounds);
    if (!whole || !whole->Overlaps(safeRect)) return 0;
    const Vec2 inside = whole->Overlap(safeRect).Size();
    return std::min(inside.x * inside.y / std::max(whole->Size().x * whole->Size().y, 1e-5f), 1.0f);
}

std::optional<Rect> SafeView::PictureOf(const Bounds3& bounds) const {
    Bounds3 picture;
    for (const float x : {bounds.min.x, bounds.max.x})
        for (const float y : {bounds.min.y, bounds.max.y})
            for (const float z : {bounds.min.z, bounds.max.z})
                if (const Vec3 seen = camera.WorldToViewport({x, y, z}); seen.z > 0) picture.Include(seen);
    return picture.IsEmpty() ? std::nullopt : std::optional(Rect{picture.min.Flat(), picture.max.Flat()});
}

std::optional<Vec3> SafeView::TryGetEdgeGroundPoint(Vec3 player, Vec3 target) const {
    Vec3 seen = camera.WorldToViewport(target);
    if (seen.z <= 0) seen = camera.WorldToViewport(target + camera.node->Forward() * (-seen.z + camera.near + 0.5f));
    const std::optional<Vec2> edge = TryIntersectWithSafeRect(camera.WorldToViewport(player).Flat(), seen.Flat());
    return edge ? PointOnPlane(camera.ViewportRay(*edge), Plane()) : std::nullopt;
}

Vec3 SafeView::FallbackPlaneHit(Vec3 target) const {
    const Ray ray = camera.ViewportRay(ClampToSafeRect(camera.WorldToViewport(target).Flat()));
    return PointOnPlane(ray, Plane()).value_or(ray.At(10));
}

std::optional<Vec2> SafeView::TryIntersectWithSafeRect(Vec2 from, Vec2 through) const {
    const Vec2 direction = through - from;
    if (direction.x * direction.x + direction.y * direction.y < epsilon) return std::nullopt;
    float enter = 0, exit = INFINITY;
    for (const Axis axis : {&Vec2::x, &Vec2::y}) {
        if (std::abs(direction.*axis) < epsilon) {
            if (ClampToSafeRect(from).*axis != from.*axis) return std::nullopt;
            continue;
        }
        const float low = (safeRect.min.*axis - from.*axis) / direction.*axis;
        const float high = (safeRect.max.*axis - from.*axis) / direction.*axis;
        enter = std::max(enter, std::min(low, high));
        exit = std::min(exit, std::max(low, high));
        if (exit < enter) return std::nullopt;
    }
    return from + direction * (ClampToSafeRect(from) == from ? exit : enter);
}

Vec2 SafeView::ClampToSafeRect(Vec2 point) const {
    return {std::clamp(point.x, safeRect.min.x, safeRect.max.x), std::clamp(point.y, safeRect.min.y, safeRect.max.y)};
}

}  // namespace Kelmo::Junior
