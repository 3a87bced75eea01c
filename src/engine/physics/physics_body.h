// Keeps a node and a body of the simulation in the same place. For this folder only.
#pragma once

#include "engine/physics/joint.h"
#include "engine/physics/physics.h"

namespace Engine {

// The coordinates of a node's parent. Most bodies have the same one as the body before them.
class ParentFrame {
public:
    void MoveToParentOf(const Node&);

    Transform toStage, fromStage;
    Quaternion rotation;
    Vec2 size;

private:
    const Node* parent = nullptr;
};

class PhysicsBody {
public:
    PhysicsBody(Physics&, Node&, Rigidbody* owner);
    ~PhysicsBody();

    Rigidbody* const owner;  // null for a collider on its own

    void Add(Collider&);
    void Remove(Collider&);
    void Disband();  // its colliders look for another body
    void Reshape() { hasOtherShapes = true; }
    void Remember(Joint& joint) { joints.emplace_back(Ref<Joint>(joint)); }  // to let go of it in time

    SimulatedBody& UpToDate();
    bool SharesPhysicsWith(const PhysicsBody& other) const { return simulation == other.simulation; }
    Vec3 FromCentre(Vec3 ownPoint) const { return ownPoint * scale - centre; }  // in metres

    void FollowNode(ParentFrame&);
    void BeforeStep();
    void AfterStep(ParentFrame&);
    void ShowBetweenSteps(float share, ParentFrame&);

private:
    struct Placement {
        Vec3 position, rotation, scale;
        Transform parent;
        Vec2 parentSize;

        friend bool operator==(const Placement&, const Placement&) = default;
    };
    struct Part {
        Collider* collider;
        Transform withinBody;  // when its shape was made
    };

    Placement PlacementIn(const ParentFrame&) const;
    Transform WithinBody(const Collider&) const;
    bool HavePartsMoved() const;
    void TakePlace(const Placement&);
    void MakeShapes();
    Shape ShapeOf(const Part&) const;
    Pose PoseOfCentre() const { return {pose.position + pose.rotation * centre, pose.rotation}; }
    void Show(const Pose&, ParentFrame&);
    void LetGoOfJoints();

    const Weak<Physics> physics;
    Node& node;
    const bool isFlat;
    const float metresPerUnit;
    const std::shared_ptr<Simulation> simulation;
    const std::unique_ptr<SimulatedBody> simulated;

    std::vector<Part> parts;
    std::vector<Weak<Joint>> joints;
    bool hasOtherShapes = true;
    std::optional<BodySettings> settings;  // as the simulation has them
    std::optional<Placement> placement;    // in which the node was last seen or put
    Vec3 anchor;                           // within the parent: where the node is without a position of its own
    Vec3 scale;                            // from its units to metres
    Vec3 centre;                           // of mass, from the node
    Pose pose, lastPose;                   // of the node, in metres, after this step and the one before
    bool lagsBehind = false;               // the node shows an earlier pose
};

}  // namespace Engine
