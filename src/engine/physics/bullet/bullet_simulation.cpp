// Three dimensions, over Bullet.
#include "engine/physics/simulation.h"

#include <BulletCollision/NarrowPhaseCollision/btRaycastCallback.h>
#include <btBulletDynamicsCommon.h>

namespace Engine {
namespace {

btVector3 ToBullet(Vec3 v) { return {v.x, v.y, v.z}; }
btTransform ToBullet(const Pose& pose) {
    const auto [x, y, z, w] = pose.rotation;
    return btTransform(btQuaternion(x, y, z, w), ToBullet(pose.position));
}
Vec3 FromBullet(const btVector3& v) { return {v.x(), v.y(), v.z()}; }

// ---- shapes ----

class MeshShape final : private btTriangleMesh, public btBvhTriangleMeshShape {
public:
    // The mesh is the first base, so it exists and is filled before the Bullet shape reads it, and
    // it lives as long as the shape, which only points to it. Both bases have their own operator
    // new and delete, hence the two using lines.
    explicit MeshShape(const std::vector<Vec3>& points) : btBvhTriangleMeshShape(Filled(*this, points), true) {}
    using btBvhTriangleMeshShape::operator new;
    using btBvhTriangleMeshShape::operator delete;

private:
    static btTriangleMesh* Filled(btTriangleMesh& mesh, const std::vector<Vec3>& points) {
        // Three points make a triangle; one or two left over at the end are dropped.
        for (std::size_t i = 2; i < points.size(); i += 3)
            mesh.addTriangle(ToBullet(points[i - 2]), ToBullet(points[i - 1]), ToBullet(points[i]));
        return &mesh;
    }
};

std::unique_ptr<btCollisionShape> MakeHull(const std::vector<Vec3>& points) {
    auto hull = std::make_unique<btConvexHullShape>();
    // The false puts off working out the bounds, which is done once below instead of for each
    // point.
    for (const Vec3 point : points) hull->addPoint(ToBullet(point), false);
    hull->optimizeConvexHull();
    // Bullet pads a hull outwards by its margin, so a small one keeps it near its true size. The
    // bounds include the margin and therefore come after it.
    hull->setMargin(0.005f);
    hull->recalcLocalAabb();
    return hull;
}

std::unique_ptr<btCollisionShape> MakeShape(const Shape& shape) {
    const btVector3 half = ToBullet(shape.size) / 2;
    switch (shape.kind) {
        case Shape::Kind::Box: return std::make_unique<btBoxShape>(half);
        case Shape::Kind::Sphere: return std::make_unique<btSphereShape>(half.x());
        // Bullet wants the radius and the distance between the two round ends: a capsule 1 wide
        // and 3 high is given as 0.5 and 2.
        case Shape::Kind::Capsule: return std::make_unique<btCapsuleShape>(half.x(), shape.size.y - shape.size.x);
        case Shape::Kind::Cylinder: return std::make_unique<btCylinderShape>(half);
        case Shape::Kind::Hull: return MakeHull(shape.points);
        case Shape::Kind::Triangles: return std::make_unique<MeshShape>(shape.points);
        // Lines have no counterpart here and become an empty shape, which meets nothing.
        case Shape::Kind::Edges: break;
    }
    return std::make_unique<btEmptyShape>();
}

// `part` counts the children of a compound.
int ColliderOf(const btCollisionObject& object, int part) {
    const btCollisionShape* const shape = object.getCollisionShape();
    // SetShapes writes the collider into each single shape. Here `part` is ignored; for a mesh it
    // would be the number of a triangle.
    if (!shape->isCompound()) return shape->getUserIndex();
    const auto& compound = static_cast<const btCompoundShape&>(*shape);
    // The clamp turns a part of -1 into the first child. There is at least one, since SetSolids
    // builds no compound from an empty list.
    return compound.getChildShape(std::clamp(part, 0, compound.getNumChildShapes() - 1))->getUserIndex();
}

// ---- bodies ----

// Who meets whom. Only dynamic bodies are pushed, and what never moves meets nothing of its kind.
struct Filter {
    int group, mask;
};
// Two objects meet only if the group of each is in the mask of the other. The static mask is 1 + 8
// = 9 and lacks 2, so kinematic bodies pass through static ones unnoticed.
enum Group { dynamicBody = 1, kinematicBody = 2, staticBody = 4, movingTrigger = 8, staticTrigger = 16, all = 31 };
constexpr Filter dynamicFilter{dynamicBody, all};
constexpr Filter kinematicFilter{kinematicBody, dynamicBody | movingTrigger | staticTrigger};
constexpr Filter staticFilter{staticBody, dynamicBody | movingTrigger};
constexpr Filter movingTriggerFilter{movingTrigger, all};
constexpr Filter staticTriggerFilter{staticTrigger, dynamicBody | kinematicBody | movingTrigger};
// With a mask of 0, rays and sweeps miss it too, since they ask the same question.
constexpr Filter ghostFilter{dynamicBody, 0};

// Bullet's damping is the share that is lost in a whole second.
float DampingOf(float drag) {
    // Bullet multiplies the speed by (1 - damping) to the power of the step. If the step were 0.02
    // and the drag 5, 0.9 should remain: 0.9 to the power of 50 is 0.005, the damping 0.995, and
    // Bullet gets back to 0.9. A drag of 1 / step or more stops the body.
    return 1 - std::pow(std::clamp(1 - drag * Simulation::step, 0.0f, 1.0f), 1 / Simulation::step);
}

// One rigid body for the solid shapes and a separate collision object for each trigger, moved
// along by hand. New shapes and settings are applied between Leave and Enter. Without settings the
// body is static.
class BulletBody final : public SimulatedBody {
public:
    BulletBody(btDiscreteDynamicsWorld& world, std::vector<BulletBody*>& bodies, const Pose& pose)
        : world(world), bodies(bodies) {
        body.setCenterOfMassTransform(ToBullet(pose));
        // The triggers carry the same pointer, by which AddTouch knows a body and its own
        // triggers.
        body.setUserPointer(this);
        // Otherwise addRigidBody would replace the gravity that TakeSettings has scaled.
        body.setFlags(body.getFlags() | BT_DISABLE_WORLD_GRAVITY);
        body.setSleepingThresholds(0.1f, 0.2f);
        bodies.push_back(this);
        Enter();
    }
    ~BulletBody() override {
        Leave();
        std::erase(bodies, this);
    }

    void SetShapes(const std::vector<Shape>& wanted) override {
        // The world must let go of the old objects before they are destroyed, and the triggers go
        // before the shapes they point to. SetSolids then has to give the body a new shape before
        // Enter.
        Leave();
        triggers.clear();
        shapes.clear();
        std::vector<std::pair<btCollisionShape*, const Shape*>> solids;
        for (const Shape& shape : wanted) {
            btCollisionShape& made = *shapes.emplace_back(MakeShape(shape));
            made.setUserIndex(shape.collider);
            if (shape.isTrigger)
                AddTrigger(made, shape.pose);
            else
                solids.emplace_back(&made, &shape);
        }
        SetSolids(solids);
        Enter();
    }

    void SetSettings(const BodySettings& wanted) override {
        Leave();
        settings = wanted;
        Enter();
    }

    bool IsAwake() const override { return body.isActive(); }

    Pose CurrentPose() const override {
        const btQuaternion turn = body.getOrientation();
        return {FromBullet(body.getCenterOfMassPosition()), {turn.x(), turn.y(), turn.z(), turn.w()}};
    }

    void SetPose(const Pose& pose) override {
        // Comes before the move, because it looks around the bounds of the old place.
        WakeNeighbours();
        // Bullet takes a kinematic body's speed from the way between this transform and the real
        // one. Setting both makes it a jump without speed; GlideTo alone leaves this one behind,
        // so that the body pushes and carries what it meets.
        body.setInterpolationWorldTransform(ToBullet(pose));
        GlideTo(pose);
        // The inertia in world axes depends on how the body is turned.
        body.updateInertiaTensor();
    }

    void GlideTo(const Pose& pose) override {
        body.setWorldTransform(ToBullet(pose));
        // The true is needed because activate otherwise ignores kinematic bodies, which AfterStep
        // puts to sleep.
        if (settings) body.activate(true);
        // Rays and sweeps can then find the body in its new place before the next step.
        world.updateSingleAabb(&body);
        MoveTriggers();
    }

    Vec3 Velocity() const override { return FromBullet(body.getLinearVelocity()); }
    void SetVelocity(Vec3 velocity) override {
        // Drops the speed along locked axes: (1, 2, 3) with factors (1, 1, 0) becomes (1, 2, 0).
        body.setLinearVelocity(ToBullet(velocity) * body.getLinearFactor());
        body.activate();
    }
    Vec3 AngularVelocity() const override { return FromBullet(body.getAngularVelocity()); }
    void SetAngularVelocity(Vec3 velocity) override {
        body.setAngularVelocity(ToBullet(velocity) * body.getAngularFactor());
        body.activate();
    }

    // A kinematic body that stayed awake would keep all that lies on it from sleeping.
    void AfterStep() {
        if (!body.isActive()) return;
        MoveTriggers();
        if (!body.isKinematicObject()) return;
        // The glide is over and its speed used up. The next GlideTo wakes the body again.
        body.setLinearVelocity({0, 0, 0});
        body.setAngularVelocity({0, 0, 0});
        body.forceActivationState(ISLAND_SLEEPING);
    }

    btRigidBody& Native() { return body; }

private:
    struct Trigger {
        btCollisionObject object;
        btTransform withinBody;
    };

    void AddTrigger(btCollisionShape& shape, const Pose& pose) {
        // The world keeps the object's address, so each trigger has its own allocation and stays
        // put while the vector grows.
        Trigger& trigger = *triggers.emplace_back(std::make_unique<Trigger>());
        trigger.withinBody = ToBullet(pose);
        trigger.object.setCollisionShape(&shape);
        trigger.object.setUserPointer(this);
        trigger.object.setCollisionFlags(btCollisionObject::CF_STATIC_OBJECT |
                                         btCollisionObject::CF_NO_CONTACT_RESPONSE);
        // Bullet skips a pair when both are asleep. A trigger that never sleeps still notices a
        // sleeping body inside it.
        trigger.object.forceActivationState(DISABLE_DEACTIVATION);
    }

    // Bullet has one surface for a whole body: that of the first shape. It multiplies the frictions of two.
    void SetSolids(const std::vector<std::pair<btCollisionShape*, const Shape*>>& solids) {
        // A body in Bullet needs some shape, even if it has only triggers.
        if (solids.empty()) return body.setCollisionShape(&nothing);
        // The root undoes the multiplying: two bodies of friction 0.36 give 0.6 * 0.6 = 0.36
        // again, and 0.36 against 0.64 gives 0.6 * 0.8 = 0.48.
        body.setFriction(std::sqrt(solids[0].second->friction));
        body.setRestitution(solids[0].second->bounciness);
        if (solids.size() == 1 && solids[0].second->pose == Pose()) return body.setCollisionShape(solids[0].first);
        auto compound = std::make_unique<btCompoundShape>();
        for (const auto& [made, shape] : solids) compound->addChildShape(ToBullet(shape->pose), made);
        // The compound only points to its children, so `shapes` owns them as well as the compound.
        body.setCollisionShape(shapes.emplace_back(std::move(compound)).get());
    }

    void MoveTriggers() {
        for (const std::unique_ptr<Trigger>& trigger : triggers) {
            trigger->object.setWorldTransform(body.getWorldTransform() * trigger->withinBody);
            // Enter calls this before the triggers are in the world, when they have no bounds to
            // update yet.
            if (trigger->object.getBroadphaseHandle()) world.updateSingleAabb(&trigger->object);
        }
    }

    // Bullet takes up most changes only while a body enters its world.
    void Enter() {
        const bool isGhost = settings && !settings->detectsCollisions;
        // TakeSettings also runs for a ghost, whose mass, gravity and speed still count; only its
        // filter is replaced.
        const Filter own = settings ? TakeSettings() : staticFilter, filter = isGhost ? ghostFilter : own;
        world.addRigidBody(&body, filter.group, filter.mask);
        // AfterStep may have left a kinematic body asleep, and the new settings should take part
        // in the next step.
        if (settings) body.forceActivationState(ACTIVE_TAG);
        MoveTriggers();
        const Filter ofTriggers = isGhost ? ghostFilter : settings ? movingTriggerFilter : staticTriggerFilter;
        for (const std::unique_ptr<Trigger>& trigger : triggers)
            world.addCollisionObject(&trigger->object, ofTriggers.group, ofTriggers.mask);
    }

    void Leave() {
        // Needs the body's bounds in the broadphase, which are gone once it is removed.
        WakeNeighbours();
        for (const std::unique_ptr<Trigger>& trigger : triggers) world.removeCollisionObject(&trigger->object);
        world.removeRigidBody(&body);
    }

    Filter TakeSettings() {
        // To Bullet a mass of 0 means immovable, so dynamic bodies get a tiny mass at least.
        const float mass = settings->isKinematic ? 0 : std::max(settings->mass, 1e-4f);
        body.setMassProps(mass, InertiaOf(mass));
        body.updateInertiaTensor();
        // Comes after setMassProps, which marks a body of mass 0 as static; this replaces the
        // mark.
        body.setCollisionFlags(settings->isKinematic ? btCollisionObject::CF_KINEMATIC_OBJECT : 0);
        body.setInterpolationWorldTransform(body.getWorldTransform());
        // Comes after the mass, since Bullet stores gravity as a force, mass times acceleration.
        body.setGravity(world.getGravity() * settings->gravityScale);
        body.setDamping(DampingOf(settings->drag), DampingOf(settings->angularDrag));
        body.setLinearFactor(ToBullet(settings->moves));
        body.setAngularFactor(ToBullet(settings->turns));
        body.setDeactivationTime(0);
        // Set again after the factors, so that a body loses its speed along an axis that has just
        // been locked. One turned kinematic stops.
        SetVelocity(settings->isKinematic ? Vec3() : Velocity());
        SetAngularVelocity(settings->isKinematic ? Vec3() : AngularVelocity());
        const float radius = settings->isFast ? InnerRadius() : 0;
        // A body that moves further than this in a step is swept as a sphere, so that it does not
        // skip through thin walls. 0 turns the sweep off.
        body.setCcdMotionThreshold(radius);
        body.setCcdSweptSphereRadius(0.8f * radius);
        return settings->isKinematic ? kinematicFilter : dynamicFilter;
    }

    btVector3 InertiaOf(float mass) const {
        btVector3 inertia(mass, mass, mass);
        // An empty shape cannot work out an inertia, so such a body takes its mass for each axis.
        if (body.getCollisionShape() != &nothing) body.getCollisionShape()->calculateLocalInertia(mass, inertia);
        return inertia;
    }

    float InnerRadius() const {
        btVector3 least, most;
        body.getCollisionShape()->getAabb(btTransform::getIdentity(), least, most);
        // Half the thinnest side of the bounds: a box of 1 by 2 by 4 gives about 0.5, and so a
        // swept sphere of 0.4.
        return (most - least)[(most - least).minAxis()] / 2;
    }

    // Else what sleeps on it would hang in the air when it goes.
    void WakeNeighbours() {
        struct Waker : btBroadphaseAabbCallback {
            bool process(const btBroadphaseProxy* proxy) override {
                // Without force, activate leaves static and kinematic objects as they are.
                static_cast<btCollisionObject*>(proxy->m_clientObject)->activate();
                return true;
            }
        } waker;
        const btBroadphaseProxy& own = *body.getBroadphaseHandle();
        world.getBroadphase()->aabbTest(own.m_aabbMin, own.m_aabbMax, waker);
    }

    btDiscreteDynamicsWorld& world;
    std::vector<BulletBody*>& bodies;
    btEmptyShape nothing;
    std::vector<std::unique_ptr<btCollisionShape>> shapes;
    btRigidBody body{0, nullptr, &nothing};
    std::vector<std::unique_ptr<Trigger>> triggers;
    std::optional<BodySettings> settings;
};

// ---- joints ----

class BulletJoint final : public SimulatedJoint {
public:
    BulletJoint(btDiscreteDynamicsWorld& world, btRigidBody& own, btRigidBody& connected, const JointSettings& settings)
        : world(world),
          joint(own, connected, btTransform(btQuaternion::getIdentity(), ToBullet(settings.anchor)),
                btTransform(connected.getOrientation().inverse() * own.getOrientation(),
                            ToBullet(settings.connectedAnchor))) {
        for (int axis = 0; axis < 3; ++axis) {
            // The limit holds for each axis by itself, and 0 pins the anchors together.
            joint.setLimit(axis, -settings.limit, settings.limit);
            const float angle = ToBullet(settings.mostAngles)[axis];
            const float most = angle < Radians(180) ? angle : -1;  // limits that cross mean none
            joint.setLimit(3 + axis, -most, most);
        }
        // The true stops the two joined bodies from colliding with each other.
        world.addConstraint(&joint, true);
        Wake();
    }
    // Wakes both bodies after the joint is gone, so they have to outlive it.
    ~BulletJoint() override {
        world.removeConstraint(&joint);
        Wake();
    }

private:
    void Wake() {
        joint.getRigidBodyA().activate();
        joint.getRigidBodyB().activate();
    }

    btDiscreteDynamicsWorld& world;
    btGeneric6DofSpring2Constraint joint;
};

// ---- the world ----

struct RayHits : btCollisionWorld::RayResultCallback {
    RayHits(const Ray& ray, float length) : ray(ray), length(length) {}

    btScalar addSingleResult(btCollisionWorld::LocalRayResult& hit, bool isNormalInWorld) override {
        const btCollisionObject& object = *hit.m_collisionObject;
        const btVector3 normal =
            isNormalInWorld ? hit.m_hitNormalLocal : object.getWorldTransform().getBasis() * hit.m_hitNormalLocal;
        const float distance = hit.m_hitFraction * length;
        // For a compound the index is that of the child. A single convex shape comes without this
        // information.
        hits.push_back({ColliderOf(object, hit.m_localShapeInfo ? hit.m_localShapeInfo->m_triangleIndex : 0), distance,
                        ray.At(distance), FromBullet(normal)});
        // Returning 1 does not shorten the ray to this hit, so those behind it are reported too.
        return 1;
    }

    const Ray ray;
    const float length;
    std::vector<ShapeHit> hits;
};

struct SweepHits : btCollisionWorld::ConvexResultCallback {
    explicit SweepHits(float length) : length(length) {}

    btScalar addSingleResult(btCollisionWorld::LocalConvexResult& hit, bool) override {
        const int part = hit.m_localShapeInfo ? hit.m_localShapeInfo->m_triangleIndex : 0;
        // For a sweep Bullet gives the point and the normal in world space, whatever their names
        // say, so nothing is turned here.
        hits.push_back({ColliderOf(*hit.m_hitCollisionObject, part), hit.m_hitFraction * length,
                        FromBullet(hit.m_hitPointLocal), FromBullet(hit.m_hitNormalLocal)});
        return 1;
    }

    const float length;
    std::vector<ShapeHit> hits;
};

void AddTouch(const btPersistentManifold& manifold, std::vector<Touch>& touches) {
    const btCollisionObject &first = *manifold.getBody0(), &second = *manifold.getBody1();
    if (first.getUserPointer() == second.getUserPointer()) return;  // a body and its own trigger
    // Solid bodies may rest with a hair between them and still touch; a trigger has to overlap.
    const float gap = first.hasContactResponse() && second.hasContactResponse() ? 0.01f : 0;
    for (int i = 0; i < manifold.getNumContacts(); ++i) {
        const btManifoldPoint& point = manifold.getContactPoint(i);
        // A point further apart still counts if it passed on a push in this step, as in a quick
        // bounce.
        if (point.getDistance() > gap && point.getAppliedImpulse() <= 0) continue;
        // One touch for a pair, from the first point that counts. The normal points towards the
        // first collider.
        return touches.push_back({ColliderOf(first, point.m_index0), ColliderOf(second, point.m_index1),
                                  FromBullet(point.getPositionWorldOnB()), FromBullet(point.m_normalWorldOnB)});
    }
}

class BulletSimulation final : public Simulation {
public:
    explicit BulletSimulation(Vec3 gravity) {
        world.setGravity(ToBullet(gravity));
        // Bullet would multiply the two, so a ball of 0.8 on a floor of 0 would not bounce; the
        // larger one gives 0.8. The callback is global and holds for all Bullet worlds in the
        // process.
        gCalculateCombinedRestitutionCallback = [](const btCollisionObject* a, const btCollisionObject* b) {
            return std::max(a->getRestitution(), b->getRestitution());
        };
    }

    std::unique_ptr<SimulatedBody> AddBody(const Pose& pose) override {
        return std::make_unique<BulletBody>(world, bodies, pose);
    }

    std::unique_ptr<SimulatedJoint> AddJoint(SimulatedBody& own, SimulatedBody& connected,
                                             const JointSettings& settings) override {
        return std::make_unique<BulletJoint>(world, static_cast<BulletBody&>(own).Native(),
                                             static_cast<BulletBody&>(connected).Native(), settings);
    }

    void Step() override {
        // Comes before the step, as AfterStep puts kinematic bodies back to sleep: those awake now
        // were moved or changed since the last one.
        WakeWhatIsPulled();
        // With 0 substeps Bullet takes exactly one step of the given length and does not
        // interpolate.
        world.stepSimulation(step, 0);
        for (BulletBody* const body : bodies) body->AfterStep();
    }

    void AddTouches(std::vector<Touch>& touches) override {
        // A manifold can exist for a pair whose bounds merely overlap; without points it adds
        // nothing.
        for (int i = 0; i < dispatcher.getNumManifolds(); ++i)
            AddTouch(*dispatcher.getManifoldByIndexInternal(i), touches);
    }

    std::vector<ShapeHit> Cast(const Ray& ray, float length) override {
        RayHits found(ray, length);
        // As the ray belongs to every group, only a mask of 0 keeps an object from being hit.
        found.m_collisionFilterGroup = all;
        found.m_flags = btTriangleRaycastCallback::kF_UseGjkConvexCastRaytest;  // the more exact of two
        world.rayTest(ToBullet(ray.origin), ToBullet(ray.At(length)), found);
        return std::move(found.hits);
    }

    std::vector<ShapeHit> Sweep(const Shape& shape, Vec3 direction, float length) override {
        SweepHits found(length);
        found.m_collisionFilterGroup = all;
        const Pose end{shape.pose.position + direction * length, shape.pose.rotation};
        // Bullet sweeps convex shapes only, so the kind must not be Triangles or Edges. The
        // temporary shape lives until the call returns.
        world.convexSweepTest(static_cast<btConvexShape*>(MakeShape(shape).get()), ToBullet(shape.pose), ToBullet(end),
                              found);
        return std::move(found.hits);
    }

    std::vector<ShapeHit> Pick(const Ray& ray, float length) override { return Cast(ray, length); }

private:
    // Bullet lets a body sleep on while a kinematic one pulls at it.
    void WakeWhatIsPulled() {
        const auto pulls = [](const btRigidBody& body) { return body.isKinematicObject() && body.isActive(); };
        for (int i = 0; i < world.getNumConstraints(); ++i) {
            btTypedConstraint& joint = *world.getConstraint(i);
            if (pulls(joint.getRigidBodyA())) joint.getRigidBodyB().activate();
            if (pulls(joint.getRigidBodyB())) joint.getRigidBodyA().activate();
        }
    }

    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    // Points to the four members above, so it is declared after them and destroyed before them.
    btDiscreteDynamicsWorld world{&dispatcher, &broadphase, &solver, &configuration};
    std::vector<BulletBody*> bodies;
};

}  // namespace
}  // namespace Engine

// The caller owns the result. Bodies and joints refer to its world and must be deleted first.
extern "C" Engine::Simulation* MakeSimulation(const Engine::Vec3& gravity) {
    return new Engine::BulletSimulation(gravity);
}
