// Bodies that fall, push each other and are met by rays. They belong to the nearest Physics or Physics2D above them.
//
//     fair: anchors=fill
//         World
//         Physics
//         ground: layer=Ground
//             BoxCollider size=20,1,20 centre=0,-0.5,0
//         can: place=0,2,0
//             Rigidbody mass=0.2
//             CylinderCollider radius=0.1 height=0.3
//
// It moves on the stage's fixed step, before the components below it have theirs, and the same way on every run.
// Places and distances are those of the stage. Speeds and forces count in metres: on a canvas, a `worldUnit`.
#pragma once

#include "engine/physics/colliders.h"
#include "engine/physics/rigidbody.h"

namespace Engine {

struct Hit {
    Ref<Collider> collider;
    Vec3 point, normal;
    float distance = 0;
};

// What a ray or a sweep can meet. It does not meet what it begins in.
struct Targets {
    LayerMask layers = allLayers;
    bool includesTriggers = true;
};

class Joint;

class Physics : public Component {
    DESCRIBED
public:
    static Ref<Physics> Of(const Node&);  // throws where there is none

    Vec3 Gravity() const { return gravity; }
    void Step();  // one more than the stage makes, as for letting things settle before they are shown

    std::optional<Hit> Raycast(const Ray&, float length, Targets = {});  // the nearest
    std::optional<Hit> SphereCast(const Ray&, float radius, float length, Targets = {});
    std::vector<Hit> RaycastAll(const Ray&, float length, Targets = {});  // the nearest first
    std::vector<Hit> BoxCastAll(const Ray&, Vec3 size, Quaternion rotation, float length, Targets = {});
    std::optional<Hit> Pick(const Ray& ofACamera, float length, Targets = {});  // what a finger would touch

    virtual bool IsFlat() const { return false; }

private:
    friend class PhysicsBody;
    friend class Collider;
    friend class Joint;

    void OnPhysicsStep(float) override;
    void OnUpdate(float seconds) override;
    Ref<Node> TouchedInWorld(Vec2 onStage) const override;

    const std::shared_ptr<Simulation>& Simulated();
    float MetresPerUnit() const { return node->holdsWorld || node->WorldNode() ? 1 : 1 / worldUnit; }
    Ray InMetres(const Ray&) const;
    void FollowNodes();
    std::vector<Hit> Sweep(const Ray&, Shape, float length, Targets);
    std::vector<Hit> Sorted(const std::vector<ShapeHit>&, Targets) const;
    void ReportContacts();
    void Report(const Touch&, bool begins);
    Ref<Collider> Find(int collider) const;

    Vec3 gravity{0, -9.81f, 0};
    std::shared_ptr<Simulation> simulation;
    std::vector<PhysicsBody*> bodies;  // each enters and leaves by itself, and so do these:
    std::vector<Joint*> joints;
    std::map<int, Collider*> colliders;
    int lastCollider = 0;
    std::vector<Touch> touches, lastTouches;  // by their colliders
    float sinceStep = 0;
};

// In the plane of x and y. Bodies keep their z, and turn only about it.
class Physics2D : public Physics {
    DESCRIBED
public:
    bool IsFlat() const override { return true; }
};

}  // namespace Engine
