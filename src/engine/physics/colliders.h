// The shapes that bodies and rays meet, in the units of their node. A collider is a part of the nearest Rigidbody, here
// or above; without one it goes where its node goes, and nothing pushes it. Where the Physics lies on a World,
// colliders catch touches as graphics do on the canvas; flat ones lie at z = 0.
#pragma once

#include "engine/physics/simulation.h"
#include "engine/scene/node.h"

namespace Engine {

class Collider;
class Physics;
class PhysicsBody;
class Rigidbody;

struct Contact {
    Ref<Collider> own, other;
    Vec3 point;
    Vec3 normal;  // away from the other one
};

// For components beside a collider, or beside its body. Two solid colliders meet when one has a body that is not
// kinematic. For a trigger any body will do, in three dimensions. There is no end with one that has been switched off.
struct ContactHandler {
    virtual void OnContactBegin(const Contact&) {}
    virtual void OnContactEnd(const Contact&) {}
    virtual void OnTriggerEnter(const Contact&) {}  // either of the two is one
    virtual void OnTriggerExit(const Contact&) {}
};

class Collider : public Component {
    DESCRIBED
public:
    void Refresh();  // after changing the fields of one that is in use, or giving its node another parent
    Ref<Rigidbody> Body() const;

    Vec3 centre;
    bool isTrigger = false;  // tells of what enters it, and stops nothing
    bool isOneWay = false;   // in two dimensions: carries what comes from above, and lets all else through
    bool catchesTouches = true;
    float friction = 0.6f;
    float bounciness = 0;  // the higher one of two counts

private:
    friend class PhysicsBody;

    void OnEnabled() override;
    void OnDisabled() override;
    void Attach();
    void Detach();

    // Its kind and measures where its node has this scale, and how it is turned within the node.
    virtual Shape ShapeAt(Vec3 /*scale*/) const { return {}; }

    Weak<Physics> physics;
    int number = 0;
    std::shared_ptr<PhysicsBody> body;
};

class BoxCollider : public Collider {
    DESCRIBED
public:
    Vec3 size{1, 1, 1};

private:
    Shape ShapeAt(Vec3 scale) const override;
};

class SphereCollider : public Collider {  // a circle in two dimensions
    DESCRIBED
public:
    float radius = 0.5f;

private:
    Shape ShapeAt(Vec3 scale) const override;
};

class CylinderCollider : public Collider {
    DESCRIBED
public:
    enum class Along { X, Y, Z };

    float radius = 0.5f, height = 2;
    Along along = Along::Y;

protected:
    Shape ShapeAt(Vec3 scale) const override;
};

class CapsuleCollider : public CylinderCollider {  // its round ends are a part of its height
    DESCRIBED
    Shape ShapeAt(Vec3 scale) const override;
};

// In three dimensions. As a part of a body, it is the convex hull of its points.
class MeshCollider : public Collider {
    DESCRIBED
public:
    std::vector<Vec3> points;  // three for each triangle

private:
    Shape ShapeAt(Vec3 scale) const override;
};

// In two dimensions: a line from point to point.
class EdgeCollider : public Collider {
    DESCRIBED
public:
    void SetPoints(std::vector<Vec2>);

private:
    Shape ShapeAt(Vec3 scale) const override;

    std::vector<Vec2> points;
};

}  // namespace Engine
