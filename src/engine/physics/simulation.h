// What the components of this folder ask of a physics library. bullet/ and box2d/ each answer it in a module of their
// own. Metres, kilograms, seconds and radians. The laws are the same in a mirror, so handedness needs no conversion.
#pragma once

#include "engine/scene/space.h"

#include <memory>
#include <vector>

namespace Engine {

struct Pose {
    Vec3 position;
    Quaternion rotation;

    friend bool operator==(const Pose&, const Pose&) = default;
};

struct Shape {
    enum class Kind {
        Box, Sphere, Capsule, Cylinder,  // these fill `size`; the last two stand along y
        Hull,                            // round the points
        Triangles,                       // three points each; not for bodies that move
        Edges                            // from point to point, in two dimensions
    };

    Kind kind = Kind::Box;
    Vec3 size;
    std::vector<Vec3> points;
    Pose pose;  // within its body
    int collider = 0;
    float friction = 0, bounciness = 0;
    bool isTrigger = false, isOneWay = false;
};

struct BodySettings {
    bool isKinematic = false;  // only the program moves it
    float mass = 1;
    float drag = 0, angularDrag = 0.05f;  // the share of its speed that it loses, for each second of a step
    float gravityScale = 1;
    Vec3 moves{1, 1, 1};  // 0 freezes an axis of the world; not in two dimensions
    Vec3 turns{1, 1, 1};  // 0 freezes the turning about one
    bool isFast = false;  // it must not pass through thin things between two steps
    bool detectsCollisions = true;

    friend bool operator==(const BodySettings&, const BodySettings&) = default;
};

// Stands still until it is given settings. Its origin is its centre of mass.
class SimulatedBody {
public:
    virtual ~SimulatedBody() = default;
    virtual void SetShapes(const std::vector<Shape>&) = 0;
    virtual void SetSettings(const BodySettings&) = 0;

    virtual bool IsAwake() const = 0;
    virtual Pose CurrentPose() const = 0;
    virtual void SetPose(const Pose&) = 0;
    virtual void GlideTo(const Pose&) = 0;  // a kinematic one, during the next step; it takes along what it touches

    virtual Vec3 Velocity() const = 0;
    virtual void SetVelocity(Vec3) = 0;
    virtual Vec3 AngularVelocity() const = 0;
    virtual void SetAngularVelocity(Vec3) = 0;
};

struct JointSettings {
    Vec3 anchor, connectedAnchor;
    float limit = 0;
    Vec3 mostAngles;  // from how the bodies stand now; π is free

    friend bool operator==(const JointSettings&, const JointSettings&) = default;
};

class SimulatedJoint {
public:
    virtual ~SimulatedJoint() = default;  // before either of its bodies
};

struct Touch {
    int first, second;  // colliders
    Vec3 point;
    Vec3 normal;  // from the second to the first
};

struct ShapeHit {
    int collider;
    float distance;
    Vec3 point, normal;
};

class Simulation {
public:
    static constexpr float step = 0.02f;  // the stage's

    virtual ~Simulation() = default;  // after its bodies
    virtual std::unique_ptr<SimulatedBody> AddBody(const Pose&) = 0;
    virtual std::unique_ptr<SimulatedJoint> AddJoint(SimulatedBody&, SimulatedBody& other, const JointSettings&) = 0;

    virtual void Step() = 0;
    virtual void AddTouches(std::vector<Touch>&) = 0;  // of the last step, a pair perhaps more than once

    // In any order, a collider perhaps more than once. Sweeps take a box or a sphere.
    virtual std::vector<ShapeHit> Cast(const Ray&, float length) = 0;
    virtual std::vector<ShapeHit> Sweep(const Shape&, Vec3 direction, float length) = 0;
    virtual std::vector<ShapeHit> Pick(const Ray& ofSight, float length) = 0;  // flat shapes lie at z = 0
};

using SimulationMaker = Simulation*(const Vec3& gravity);  // each module's MakeSimulation

}  // namespace Engine
