// What fingers and walkers meet in a world of flat pictures: the ground at height 0, and rectangles that stand on it.
// Nothing falls or pushes here, so these need no physics.
#pragma once

#include "core/engine.h"
#include "engine/scene/node.h"

#include <functional>

namespace Kelmo::Junior {

// Ground to walk on. The layer of its node says which kind: "Ground" or "AreaSelection".
class GroundCollider : public Component {
    DESCRIBED
public:
    std::function<bool(Vec3 point)> covers;  // whatever the point's height; without it, the ground has no end

private:
    void OnEnabled() override;
    void OnDisabled() override;
};

// A rectangle in the plane of its node.
class UprightCollider : public Component {
    DESCRIBED
public:
    Bounds3 Bounds() const;  // in the world

    Rect area;
    bool catchesTouches = true;

private:
    void OnEnabled() override;
    void OnDisabled() override;
};

// Beside a World: lets its colliders catch touches. Of several under a finger the small one wins, so that a berry can
// be taken from behind a tree.
class WorldTouches : public Component {
    DESCRIBED
    Ref<Node> TouchedInWorld(Vec2 onStage) const override;
};

LayerMask GroundLayer();
LayerMask GroundAndSelectionLayers();

// These ask the world that `inWorld` stands in.
struct GroundHit {
    Ref<Node> node;
    Vec3 point;
};
std::optional<GroundHit> RaycastGround(const Node& inWorld, const Ray&, float length, LayerMask);
bool IsTakenByUpright(const Node& inWorld, Vec3 point, float radius, LayerMask);  // or right before or behind one

// What a rectangle of this size meets on its way along the ray, the one that it meets most squarely first.
std::vector<Ref<UprightCollider>> SweepUprights(const Node& inWorld, const Ray&, Vec2 size, float length, LayerMask);

std::optional<Ray> RayUnderFinger(const Node& inWorld, Vec2 onStage);  // none without a camera
std::optional<Vec3> PointOnPlane(const Ray&, const Plane&);            // none where it runs beside it or away from it

}  // namespace Kelmo::Junior
