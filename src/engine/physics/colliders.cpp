/*
 * Registers colliders with their Physics and works out the shapes they have in the simulation. A
 * collider that is switched on gets a number and joins a PhysicsBody, which later calls ShapeAt
 * with the scale from node units to metres and adds place, friction and the rest itself. Switching
 * off takes it out of both again.
 */
#include "engine/physics/colliders.h"
#include "engine/physics/physics.h"
#include "engine/physics/physics_body.h"
#include "engine/scene/setting.h"

namespace Engine {

DESCRIBE(Collider,
    property<&T::centre, &T::isTrigger, &T::isOneWay, &T::catchesTouches, &T::friction, &T::bounciness>())
DESCRIBE(BoxCollider, extends<Collider>(), property<&T::size>())
DESCRIBE(SphereCollider, extends<Collider>(), property<&T::radius>())
DESCRIBE(CylinderCollider, extends<Collider>(), property<&T::radius, &T::height, &T::along>())
DESCRIBE(CapsuleCollider, extends<CylinderCollider>())
DESCRIBE(MeshCollider, extends<Collider>())
DESCRIBE(EdgeCollider, extends<Collider>())

// ---- in use ----

void Collider::OnEnabled() {
    const Ref<Physics> found = Physics::Of(*node);
    // Tried at unit scale, before anything is registered, so a refused collider leaves no entry
    // and no body behind.
    const Shape::Kind unfit = found->IsFlat() ? Shape::Kind::Triangles : Shape::Kind::Edges;
    if (ShapeAt({1, 1, 1}).kind == unfit) throw std::invalid_argument("it has other dimensions than its Physics");
    physics = found;
    number = ++found->lastCollider;
    found->colliders[number] = this;
    Attach();
}

void Collider::OnDisabled() {
    Detach();
    if (physics.Get()) physics.Get()->colliders.erase(number);
    physics = Ref<Physics>();
}

void Collider::Attach() {
    // A Rigidbody that has no body yet is passed over and the search goes on upwards. A body made
    // here has no owner and is held by this collider alone, so it goes when the collider detaches.
    for (const Node* at = node; at && !body; at = at->Parent())
        if (const Ref<Rigidbody> owner = at->Get<Rigidbody>()) body = owner->body;
    if (!body) body = std::make_shared<PhysicsBody>(*physics.Get(), *node, nullptr);
    body->Add(*this);
}

void Collider::Detach() {
    // The temporary keeps the body alive until Remove is done, even where this was its last
    // holder.
    if (body) std::exchange(body, nullptr)->Remove(*this);
}

void Collider::Refresh() {
    if (!physics.Get()) return;
    Detach();
    Attach();
}

Ref<Rigidbody> Collider::Body() const { return body && body->owner ? Ref<Rigidbody>(*body->owner) : nullptr; }

// ---- shapes ----

static Vec3 Unmirrored(Vec3 scale) { return {std::abs(scale.x), std::abs(scale.y), std::abs(scale.z)}; }

Shape BoxCollider::ShapeAt(Vec3 scale) const { return {.kind = Shape::Kind::Box, .size = Unmirrored(size * scale)}; }

Shape SphereCollider::ShapeAt(Vec3 scale) const {
    const auto [x, y, z] = Unmirrored(scale);
    // A sphere can't be stretched, so the largest scale counts: radius 0.5 at scale 1, 3, 2
    // measures 3 each way.
    return {.kind = Shape::Kind::Sphere, .size = Vec3{2, 2, 2} * (radius * std::max({x, y, z}))};
}

Shape CylinderCollider::ShapeAt(Vec3 scale) const {
    constexpr Vec3 turns[] = {{0, 0, 90}, {}, {90, 0, 0}};  // from y
    const Quaternion turn = Quaternion::FromEuler(turns[static_cast<int>(along)]);
    // Brings the scale into the cylinder's own axes, where y is its length. Along X with scale 3,
    // 1, 2, the height grows by 3 and the width by 2, the larger of the other two.
    const Vec3 own = Unmirrored(turn.Inverse() * scale);
    const float width = 2 * radius * std::max(own.x, own.z);
    return {.kind = Shape::Kind::Cylinder, .size = {width, height * own.y, width}, .pose = {{}, turn}};
}

Shape CapsuleCollider::ShapeAt(Vec3 scale) const {
    Shape shape = CylinderCollider::ShapeAt(scale);
    // Where the height does not exceed the width, no straight part is left between the round ends.
    shape.kind = shape.size.y > shape.size.x ? Shape::Kind::Capsule : Shape::Kind::Sphere;
    return shape;
}

Shape MeshCollider::ShapeAt(Vec3 scale) const {
    Shape shape{.kind = Shape::Kind::Triangles, .points = points};
    for (Vec3& point : shape.points) point = point * scale;
    return shape;
}

void EdgeCollider::SetPoints(std::vector<Vec2> next) {
    points = std::move(next);
    Refresh();
}

Shape EdgeCollider::ShapeAt(Vec3 scale) const {
    Shape shape{.kind = Shape::Kind::Edges};
    for (const auto [x, y] : points) shape.points.push_back(Vec3{x, y, 0} * scale);
    return shape;
}

}  // namespace Engine
