#include "junior/colliders/colliders.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "engine/world/running.h"
#include "engine/world/world.h"

namespace Kelmo::Junior {

DESCRIBE(GroundCollider, extends<Component>())
DESCRIBE(UprightCollider, extends<Component>(), property<&T::area, &T::catchesTouches>())
DESCRIBE(WorldTouches, extends<Component>())

constexpr float fingerWidth = 1.4f;  // nothing is smaller to the touch

void GroundCollider::OnEnabled() { node->stage.Shared<Running<GroundCollider>>().Add(*this); }

void GroundCollider::OnDisabled() { node->stage.Shared<Running<GroundCollider>>().Remove(*this); }

void UprightCollider::OnEnabled() { node->stage.Shared<Running<UprightCollider>>().Add(*this); }

void UprightCollider::OnDisabled() { node->stage.Shared<Running<UprightCollider>>().Remove(*this); }

Bounds3 UprightCollider::Bounds() const {
    return Bounds3{{area.min.x, area.min.y, 0}, {area.max.x, area.max.y, 0}}.Through(node->ToStage());
}

LayerMask GroundLayer() { return LayerMask::Of({"Ground"}); }

LayerMask GroundAndSelectionLayers() { return LayerMask::Of({"Ground", "AreaSelection"}); }

template <class Collider>
static std::vector<Ref<Collider>> CollidersAround(const Node& node, LayerMask layers) {
    auto found = node.stage.Shared<Running<Collider>>().In(node.holdsWorld ? &node : node.WorldNode());
    std::erase_if(found, [&](const Ref<Collider>& one) { return !layers.Has(one->node->LayerInEffect()); });
    return found;
}

// ---- the ground ----

std::optional<Vec3> PointOnPlane(const Ray& ray, const Plane& plane) {
    const std::optional<float> distance = plane.DistanceAlong(ray);
    return distance ? std::optional(ray.At(*distance)) : std::nullopt;
}

std::optional<GroundHit> RaycastGround(const Node& inWorld, const Ray& ray, float length, LayerMask layers) {
    const std::optional<float> distance = Plane().DistanceAlong(ray);
    if (!distance || *distance > length) return std::nullopt;
    const Vec3 point = ray.At(*distance) * Vec3{1, 0, 1};
    for (const Ref<GroundCollider>& ground : CollidersAround<GroundCollider>(inWorld, layers))
        if (!ground->covers || ground->covers(point)) return GroundHit{*ground->node, point};
    return std::nullopt;
}

// ---- what stands on it ----

// A picture leans back as far as the camera looks down, which tells how much ground it hides. What comes to stand right
// in front of it would hide its door or its face.
bool IsTakenByUpright(const Node& inWorld, Vec3 point, float radius, LayerMask layers) {
    constexpr float hidingPlace = 1.5f;
    return std::ranges::any_of(CollidersAround<UprightCollider>(inWorld, layers), [&](const auto& collider) {
        const Bounds3 bounds = collider->Bounds();
        const Vec3 size = bounds.Size();
        const float hiddenUpTo = bounds.max.z + (size.z > 0.01f ? bounds.max.y * size.y / size.z : 0);
        return point.x > bounds.min.x - radius && point.x < bounds.max.x + radius &&
               point.z > bounds.min.z - std::max(radius, hidingPlace) &&
               point.z < std::max(bounds.max.z + radius, hiddenUpTo - radius);
    });
}

namespace {

// Where a line passes the plane of a collider, in units of the world.
struct Crossing {
    Vec2 offCentre, size;
    float distance;  // negative behind the line's origin

    bool IsWithin(Vec2 room) const {
        return std::abs(offCentre.x) <= room.x / 2 && std::abs(offCentre.y) <= room.y / 2;
    }

    // The crown of a tree or the roof of a hut: nobody can see what is behind.
    bool IsOnTop() const {
        constexpr float tall = 3;  // Kelmo and his friends are smaller
        return size.y > tall && offCentre.y > 0 && (offCentre / size).Length() < 0.5f;
    }
};

std::optional<Crossing> CrossingOf(const UprightCollider& collider, const Ray& ray) {
    const Transform place = collider.node->ToStage();
    const Vec3 normal = Cross(place.right, place.up).Normalized();
    const float approach = Dot(ray.direction, normal);
    if (std::abs(approach) < 1e-3f) return std::nullopt;  // also of one that has shrunk to nothing
    const Vec3 centre = place * Vec3{collider.area.Centre().x, collider.area.Centre().y, 0};
    const float distance = Dot(centre - ray.origin, normal) / approach;
    const Vec3 off = ray.At(distance) - centre;
    return Crossing{.offCentre = {Dot(off, place.right.Normalized()), Dot(off, place.up.Normalized())},
                    .size = collider.area.Size() * Vec2{place.right.Length(), place.up.Length()},
                    .distance = distance};
}

Ref<Node> UprightUnderFinger(const Node& world, const Ray& ray, LayerMask layers) {
    std::vector<std::pair<Ref<UprightCollider>, Crossing>> touched;
    float farthest = INFINITY;
    for (const Ref<UprightCollider>& collider : CollidersAround<UprightCollider>(world, layers)) {
        const std::optional<Crossing> at = collider->catchesTouches ? CrossingOf(*collider, ray) : std::nullopt;
        if (!at || at->distance < 0) continue;
        if (!at->IsWithin({std::max(at->size.x, fingerWidth), std::max(at->size.y, fingerWidth)})) continue;
        touched.emplace_back(collider, *at);
        if (at->IsOnTop()) farthest = std::min(farthest, at->distance);
    }

    Ref<Node> best;
    float least = INFINITY;
    for (const auto& [collider, at] : touched) {
        if (at.distance > farthest) continue;
        const float doubt = at.offCentre.Length() + at.size.Length() / 4;
        if (doubt > least) continue;  // of two at the same place, the newer one is in front
        least = doubt;
        best = *collider->node;
    }
    return best;
}

}  // namespace

// What is held over the top of a tall thing has its feet far behind it, so each counts as deep as it is tall.
std::vector<Ref<UprightCollider>> SweepUprights(const Node& inWorld, const Ray& ray, Vec2 size, float length,
                                                LayerMask layers) {
    std::multimap<float, Ref<UprightCollider>> met;
    for (const Ref<UprightCollider>& collider : CollidersAround<UprightCollider>(inWorld, layers)) {
        const std::optional<Crossing> at = CrossingOf(*collider, ray);
        if (!at || !at->IsWithin(at->size + size)) continue;
        if (at->distance >= -collider->area.max.y && at->distance <= length + size.y)
            met.emplace(at->offCentre.Length(), collider);
    }
    std::vector<Ref<UprightCollider>> sorted;
    for (const auto& [offCentre, collider] : met) sorted.push_back(collider);
    return sorted;
}

// ---- fingers ----

std::optional<Ray> RayUnderFinger(const Node& inWorld, Vec2 onStage) {
    const Ref<World> world = inWorld.GetAbove<World>();
    const Ref<WorldCamera> camera = world ? world->MainCamera() : nullptr;
    return camera ? std::optional(camera->RayAt(onStage)) : std::nullopt;
}

Ref<Node> WorldTouches::TouchedInWorld(Vec2 onStage) const {
    const std::optional<Ray> ray = RayUnderFinger(*node, onStage);
    if (!ray) return {};
    if (const Ref<Node> upright = UprightUnderFinger(*node, *ray, allLayers)) return upright;
    for (const LayerMask layers : {allLayers - GroundLayer(), GroundLayer()})  // tiles lie on top of the land
        if (const std::optional<GroundHit> ground = RaycastGround(*node, *ray, INFINITY, layers)) return ground->node;
    return {};
}

}  // namespace Kelmo::Junior
