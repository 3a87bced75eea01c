/*
 * Holds two bodies of the simulation together and renews the tie when its bodies or fields change.
 * Switching on only registers the joint; the tie is made in BeforeStep, which Physics calls in
 * each step after the bodies have followed their nodes. A body calls LetGoOf when it goes or its
 * centre of mass moves, and the next step ties again.
 */
#include "engine/physics/joint.h"
#include "engine/physics/physics.h"
#include "engine/physics/physics_body.h"
#include "engine/scene/setting.h"

namespace Engine {

DESCRIBE(Joint,
    property<&T::connected, &T::anchor, &T::connectedAnchor, &T::findsConnectedAnchor, &T::limit, &T::mostAngles>())

void Joint::OnEnabled() {
    physics = Physics::Of(*node);
    physics.Get()->joints.push_back(this);
}

void Joint::OnDisabled() {
    simulated = nullptr;
    if (physics.Get()) std::erase(physics.Get()->joints, this);
}

void Joint::LetGoOf(const PhysicsBody& body) {
    if (std::ranges::count(tied, &body)) simulated = nullptr;
}

void Joint::BeforeStep() {
    const Ref<Rigidbody> rigidbody = node->Get<Rigidbody>();
    PhysicsBody* const own = rigidbody ? rigidbody->body.get() : nullptr;
    PhysicsBody* const other = connected ? connected->body.get() : nullptr;
    if (tied[0] != own || tied[1] != other || tiedWith != Wishes()) simulated = nullptr;
    if (!simulated && own && other && own != other && own->SharesPhysicsWith(*other)) Tie(*own, *other);
}

void Joint::Tie(PhysicsBody& own, PhysicsBody& other) {
    const Transform ofOther = connected->node->ToStage();
    // A node scaled to nothing has no inverse, so the anchor then stays as it was.
    if (findsConnectedAnchor && ofOther.Volume() != 0) connectedAnchor = ofOther.Inverse() * (node->ToStage() * anchor);
    const JointSettings settings{own.FromCentre(anchor), other.FromCentre(connectedAnchor),
                                 limit * physics.Get()->MetresPerUnit(),
                                 {Radians(mostAngles.x), Radians(mostAngles.y), Radians(mostAngles.z)}};
    simulated = physics.Get()->Simulated()->AddJoint(own.UpToDate(), other.UpToDate(), settings);
    tied = {&own, &other};
    // Taken after connectedAnchor may have been found; an earlier copy would differ at the next
    // step and untie the two.
    tiedWith = Wishes();
    own.Remember(*this);
    other.Remember(*this);
}

}  // namespace Engine
