// Hands its node over to the physics, with the colliders here and below. Whoever moves the node puts the body there.
#pragma once

#include "engine/physics/simulation.h"
#include "engine/scene/node.h"

namespace Engine {

class PhysicsBody;

class Rigidbody : public Component {
    DESCRIBED
public:
    // While it is switched off, or kinematic, it has no speed and takes none.
    Vec3 Velocity() const;  // metres a second
    void SetVelocity(Vec3);
    Vec3 AngularVelocity() const;  // radians a second, about each axis of the stage
    void SetAngularVelocity(Vec3);
    void AddImpulse(Vec3 impulse) { SetVelocity(Velocity() + impulse * (1 / settings.mass)); }
    void AddForce(Vec3);  // during the next step

    // With the next step. A kinematic one takes along what it touches or holds; any other keeps its speed.
    void MoveTo(Vec3 onStage);

    void SetCentreOfMass(Vec3);  // from its node, whatever its scale; until then it lies amid its solid colliders

    BodySettings settings;  // may change at any time
    bool isSmooth = true;   // between steps its node shows a moment of the last one, so that it does not judder

private:
    friend class Collider;
    friend class Joint;
    friend class PhysicsBody;

    void OnEnabled() override;
    void OnDisabled() override;
    void RefreshColliders() const;
    SimulatedBody* Moving() const;

    std::shared_ptr<PhysicsBody> body;
    std::optional<Vec3> centreOfMass, goal;
    Vec3 force;
};

}  // namespace Engine
