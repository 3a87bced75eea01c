#include "minigames/catapult/effects/bodies.h"

#include "core/smart_logger.h"
#include "engine/physics/physics.h"
#include "engine/scene/setting.h"

namespace Kelmo::Catapult::Effects {

DESCRIBE(Balloonscript, property<&T::CounterGrav>())
DESCRIBE(Customdamp, property<&T::CustomDamp, &T::CustomADamp>())
DESCRIBE(Boardpropulsion, extends<Customdamp>(), property<&T::MovementForce>())
DESCRIBE(Puddlesplash, property<&T::Splashparticles>())
DESCRIBE(CatapultJointManager, action<&T::ResetJointToOrigin>())
DESCRIBE(StoreAndReset, action<&T::ResetObject>())
DESCRIBE(DemoReset,
    property<&T::cam, &T::cameraparent, &T::can, &T::can2, &T::can3, &T::can4, &T::table, &T::rock>(),
    action<&T::ResetDemo>())

void Balloonscript::OnStarted() { CounterGrav *= Physics::Of(*node)->Gravity().Length(); }

void Customdamp::OnPhysicsStep(float) {
    const Ref<Rigidbody> body = node->Get<Rigidbody>();
    if (!body) return;
    body->SetVelocity(body->Velocity() * CustomDamp);
    body->SetAngularVelocity(body->AngularVelocity() * CustomADamp);
}

void Boardpropulsion::OnUpdate(float) {
    node->SetStageRotation(Quaternion::About(way::up, node->StageRotation().Euler().y));
}

void Boardpropulsion::OnPhysicsStep(float seconds) {
    node->Get<Rigidbody>()->AddForce(node->StageRotation() * MovementForce);
    Customdamp::OnPhysicsStep(seconds);
}

void Puddlesplash::OnTriggerEnter(const Contact& contact) {
    const Node& ball = *contact.other->node;
    if (ball.tag != "Projectile") return;
    if (const Ref<Rigidbody> body = node->Get<Rigidbody>()) body->settings.detectsCollisions = true;
    Splashparticles->SetActive(true);
    const Vec3 place = ball.StagePosition();
    Splashparticles->SetStagePosition({place.x, Splashparticles->StagePosition().y, place.z});
}

// ---- back to the start ----

void CatapultJointManager::ResetJointToOrigin() {
    Joint& joint = *node->Get<Joint>();
    if (!origin) origin = {node->StagePosition(), node->StageRotation(), joint.connectedAnchor};
    node->SetStagePosition(origin->position);
    node->SetStageRotation(origin->rotation);
    joint.connectedAnchor = origin->connectedAnchor;
}

void StoreAndReset::OnStarted() {
    position = node->StagePosition();
    rotation = node->StageRotation();
}

void StoreAndReset::ResetObject() {
    if (const Ref<Rigidbody> body = node->Get<Rigidbody>()) {
        body->SetVelocity({});
        body->SetAngularVelocity({});
    }
    SmartLogger::GetLogger<StoreAndReset>().Debug("trying to reset {0}", node->name);
    node->SetStagePosition(position);
    node->SetStageRotation(rotation);
}

void DemoReset::ResetDemo() {
    SmartLogger::GetLogger<DemoReset>().Debug("reset");
    for (const Ref<StoreAndReset>& each : {cam, cameraparent, can, can2, can3, can4, table, rock}) each->ResetObject();
}

}  // namespace Kelmo::Catapult::Effects
