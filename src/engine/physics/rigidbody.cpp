#include "engine/physics/rigidbody.h"
#include "engine/physics/physics.h"
#include "engine/physics/physics_body.h"
#include "engine/scene/setting.h"

namespace Engine {

DESCRIBE(Rigidbody,
    part<&T::settings, &BodySettings::isKinematic>("isKinematic"),
    part<&T::settings, &BodySettings::mass>("mass"),
    part<&T::settings, &BodySettings::drag>("drag"),
    part<&T::settings, &BodySettings::angularDrag>("angularDrag"),
    part<&T::settings, &BodySettings::gravityScale>("gravityScale"),
    part<&T::settings, &BodySettings::moves>("moves"),
    part<&T::settings, &BodySettings::turns>("turns"),
    part<&T::settings, &BodySettings::isFast>("isFast"),
    part<&T::settings, &BodySettings::detectsCollisions>("detectsCollisions"),
    property<&T::isSmooth>())

void Rigidbody::OnEnabled() {
    body = std::make_shared<PhysicsBody>(*Physics::Of(*node), *node, this);
    RefreshColliders();
}

void Rigidbody::OnDisabled() {
    const std::shared_ptr<PhysicsBody> last = std::exchange(body, nullptr);
    if (last) last->Disband();
    force = {};
    goal.reset();
}

void Rigidbody::RefreshColliders() const {
    for (const Ref<Collider>& collider : node->GetAllBelow<Collider>()) collider->Refresh();
}

SimulatedBody* Rigidbody::Moving() const { return body && !settings.isKinematic ? &body->UpToDate() : nullptr; }

Vec3 Rigidbody::Velocity() const {
    const SimulatedBody* const moving = Moving();
    return moving ? moving->Velocity() : Vec3();
}

void Rigidbody::SetVelocity(Vec3 velocity) {
    if (SimulatedBody* const moving = Moving()) moving->SetVelocity(velocity);
}

Vec3 Rigidbody::AngularVelocity() const {
    const SimulatedBody* const moving = Moving();
    return moving ? moving->AngularVelocity() : Vec3();
}

void Rigidbody::SetAngularVelocity(Vec3 velocity) {
    if (SimulatedBody* const moving = Moving()) moving->SetAngularVelocity(velocity);
}

void Rigidbody::AddForce(Vec3 more) { force = force + more; }

void Rigidbody::MoveTo(Vec3 onStage) { goal = onStage; }

void Rigidbody::SetCentreOfMass(Vec3 place) {
    centreOfMass = place;
    if (body) body->Reshape();
}

}  // namespace Engine
