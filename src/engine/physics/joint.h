// Ties the Rigidbody of its node to another one; the two no longer collide. Its fields may change at any time.
#pragma once

#include "engine/physics/rigidbody.h"

namespace Engine {

class Physics;

class Joint : public Component {
    DESCRIBED
public:
    Ref<Rigidbody> connected;  // none lets go
    Vec3 anchor;               // each in the units of its own node
    Vec3 connectedAnchor;
    bool findsConnectedAnchor = true;  // it is put where the anchor is when the two are tied
    float limit = 0;                   // how far the anchors may part; in three dimensions, along each axis of the node
    Vec3 mostAngles{180, 180, 180};    // how far the two may turn against each other about these; 180 is free

private:
    friend class Physics;
    friend class PhysicsBody;

    void OnEnabled() override;
    void OnDisabled() override;
    void BeforeStep();
    void Tie(PhysicsBody& own, PhysicsBody& other);
    void LetGoOf(const PhysicsBody&);
    JointSettings Wishes() const { return {anchor, connectedAnchor, limit, mostAngles}; }

    Weak<Physics> physics;
    std::unique_ptr<SimulatedJoint> simulated;
    std::array<const PhysicsBody*, 2> tied{};
    JointSettings tiedWith;
};

}  // namespace Engine
