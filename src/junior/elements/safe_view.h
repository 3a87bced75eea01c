// What a camera shows without the band along its edges, in coordinates of its viewport.
#pragma once

#include "core/engine.h"
#include "engine/world/world_camera.h"

namespace Kelmo::Junior {

struct SafeView {
    float CoverageOf(const Bounds3&) const;               // the share of its picture that is inside
    std::optional<Rect> PictureOf(const Bounds3&) const;  // none behind the camera

    // The ground where the line from the player to the target leaves the view.
    std::optional<Vec3> TryGetEdgeGroundPoint(Vec3 player, Vec3 target) const;
    Vec3 FallbackPlaneHit(Vec3 target) const;  // the ground as near to the target as the view allows

    // Where the ray from one point through the other leaves it; from outside, where it enters.
    std::optional<Vec2> TryIntersectWithSafeRect(Vec2 playerViewportPoint, Vec2 targetViewportPoint) const;
    Vec2 ClampToSafeRect(Vec2) const;

    const WorldCamera& camera;
    Rect safeRect;
};

}  // namespace Kelmo::Junior
