// Two dimensions, x and y, over Box2D.
#include "engine/physics/simulation.h"

#include <box2d/b2_distance.h>
#include <box2d/box2d.h>

namespace Engine {
namespace {

b2Vec2 ToBox2D(Vec3 v) { return {v.x, v.y}; }
Vec3 FromBox2D(b2Vec2 v) { return {v.x, v.y, 0}; }

// Of its y axis, which a turn about y leaves alone: figures face left and right that way.
float AngleOf(Quaternion q) { return std::atan2(2 * (q.w * q.z - q.x * q.y), 1 - 2 * (q.x * q.x + q.z * q.z)); }

// What a fixture's user data hold.
int ColliderOf(b2Fixture& fixture) { return static_cast<int>(fixture.GetUserData().pointer / 2); }
// AddFixture packs two values into one number, 2 * collider + isOneWay. Collider 7 on a one-way
// shape is stored as 15: halved it gives 7 again, and being odd it means one-way.
bool IsOneWay(b2Fixture& fixture) { return fixture.GetUserData().pointer % 2; }

// ---- shapes ----

b2PolygonShape BoxOf(b2Vec2 size, const b2Transform& place) {
    b2PolygonShape box;
    // SetAsBox takes half the sides. The floor of b2_linearSlop keeps a flat box from having no
    // area, from which Box2D could work out no mass.
    box.SetAsBox(std::max(size.x / 2, b2_linearSlop), std::max(size.y / 2, b2_linearSlop), place.p, place.q.GetAngle());
    return box;
}

b2CircleShape CircleOf(float diameter, b2Vec2 middle) {
    b2CircleShape circle;
    circle.m_radius = diameter / 2;
    circle.m_p = middle;
    return circle;
}

// Calls with each of Box2D's shapes that make up one of ours.
template <class Call>
void ForEachPart(const Shape& shape, Call call) {
    // The parts come out in the space that the shape's pose is given in: within the body for
    // SetShapes, in the world for Sweep.
    const b2Transform place(ToBox2D(shape.pose.position), b2Rot(AngleOf(shape.pose.rotation)));
    if (shape.kind == Shape::Kind::Sphere) return call(CircleOf(shape.size.x, place.p));
    if (shape.kind == Shape::Kind::Capsule) {
        // A capsule 1 wide and 3 high has a straight part of 2: a box 2 high, and circles of
        // diameter 1 around -1 and 1, which reach to -1.5 and 1.5.
        const float straight = shape.size.y - shape.size.x;
        call(BoxOf({shape.size.x - 2 * b2_polygonRadius, straight}, place));  // boxes have a skin
        for (const float end : {-straight / 2, straight / 2})
            call(CircleOf(shape.size.x, b2Mul(place, b2Vec2(0, end))));
        return;
    }
    // Kinds without a branch of their own, such as Cylinder or Hull, become plain boxes of the
    // shape's width and height.
    if (shape.kind != Shape::Kind::Edges) return call(BoxOf(ToBox2D(shape.size), place));
    // Each point is joined to the one before it, so four points give three edges and a single
    // point gives none. The line is not closed.
    for (std::size_t i = 1; i < shape.points.size(); ++i) {
        b2EdgeShape edge;
        edge.SetTwoSided(b2Mul(place, ToBox2D(shape.points[i - 1])), b2Mul(place, ToBox2D(shape.points[i])));
        if (b2Distance(edge.m_vertex1, edge.m_vertex2) > b2_linearSlop) call(edge);
    }
}

// ---- bodies ----

// Box2D divides the speed by 1 + damping * step.
float DampingOf(float drag) { return drag / std::max(1 - drag * Simulation::step, 1e-3f); }

// Holds one b2Body from construction to destruction, so it has to go before the world does. Shapes
// and settings may come in either order, as both setters end in TakeSettings.
class FlatBody final : public SimulatedBody {
public:
    FlatBody(b2World& world, const Pose& pose) : body(Create(world, pose)) {}
    ~FlatBody() override { body.GetWorld()->DestroyBody(&body); }

    void SetShapes(const std::vector<Shape>& shapes) override {
        while (b2Fixture* const fixture = body.GetFixtureList()) body.DestroyFixture(fixture);
        for (const Shape& shape : shapes) ForEachPart(shape, [&](const b2Shape& part) { AddFixture(shape, part); });
        // New fixtures start without the filter, and the inertia depends on the shapes, so the
        // settings are applied again.
        TakeSettings();
    }

    void SetSettings(const BodySettings& wanted) override {
        settings = wanted;
        TakeSettings();
    }

    bool IsAwake() const override { return body.IsAwake(); }

    Pose CurrentPose() const override {
        // A turn about z has the quaternion (0, 0, sin, cos) of half its angle: a quarter turn
        // gives about (0, 0, 0.71, 0.71).
        const float half = body.GetAngle() / 2;
        return {FromBox2D(body.GetPosition()), {0, 0, std::sin(half), std::cos(half)}};
    }

    void SetPose(const Pose& pose) override {
        // SetTransform wakes no neighbours, so a sleeping box that lay on this body would stay in
        // the air.
        for (b2ContactEdge* edge = body.GetContactList(); edge; edge = edge->next) edge->other->SetAwake(true);
        body.SetTransform(ToBox2D(pose.position), AngleOf(pose.rotation));
        body.SetAwake(true);
    }

    // Sets the speed that brings the body there in the next Step, so that it pushes what is in its
    // way instead of appearing inside it. Step takes the speed away again from kinematic bodies.
    void GlideTo(const Pose& pose) override {
        // The short way round: from 170 to -170 degrees the difference is -340, which the
        // remainder turns into 20.
        const float turn = std::remainder(AngleOf(pose.rotation) - body.GetAngle(), 2 * b2_pi);
        const b2Vec2 travel = ToBox2D(pose.position) - body.GetPosition();
        if (travel.Length() > b2_maxTranslation) return SetPose(pose);  // further than Box2D goes in a step
        body.SetLinearVelocity(1 / Simulation::step * travel);
        body.SetAngularVelocity(turn / Simulation::step);
    }

    Vec3 Velocity() const override { return FromBox2D(body.GetLinearVelocity()); }
    void SetVelocity(Vec3 velocity) override { body.SetLinearVelocity(ToBox2D(velocity)); }
    Vec3 AngularVelocity() const override { return {0, 0, body.GetAngularVelocity()}; }
    void SetAngularVelocity(Vec3 velocity) override {
        // A fixed rotation only shuts out torques. A speed set by hand would still turn the body.
        body.SetAngularVelocity(body.IsFixedRotation() ? 0 : velocity.z);
    }

    b2Body& Native() { return body; }

private:
    static b2Body& Create(b2World& world, const Pose& pose) {
        b2BodyDef definition;
        definition.position = ToBox2D(pose.position);
        definition.angle = AngleOf(pose.rotation);
        return *world.CreateBody(&definition);
    }

    void AddFixture(const Shape& shape, const b2Shape& part) {
        // CreateFixture copies the shape, so a part that lives only for this call will do. The
        // density stays at its default of 0, because TakeSettings sets the mass.
        b2FixtureDef definition;
        definition.shape = &part;
        definition.friction = shape.friction;
        definition.restitution = shape.bounciness;
        definition.isSensor = shape.isTrigger;
        definition.userData.pointer = 2 * static_cast<std::uintptr_t>(shape.collider) + shape.isOneWay;
        body.CreateFixture(&definition);
    }

    void TakeSettings() {
        // Until it gets settings, a body stays static, which is the default of b2BodyDef.
        if (!settings) return;
        // The type and the fixed rotation come before SetMassData: changing either makes Box2D
        // work the mass out anew from the densities, and SetMassData passes over bodies that are
        // not dynamic.
        body.SetType(settings->isKinematic ? b2_kinematicBody : b2_dynamicBody);
        body.SetFixedRotation(settings->turns.z == 0);
        // With drag * step at 0.2, damping * step becomes 0.2 / 0.8 = 0.25, and dividing by 1.25
        // leaves the wanted 0.8 of the speed.
        body.SetLinearDamping(DampingOf(settings->drag));
        body.SetAngularDamping(DampingOf(settings->angularDrag));
        body.SetGravityScale(settings->gravityScale);
        body.SetBullet(settings->isFast);
        b2Filter filter;
        // One empty mask is enough to refuse a contact. Box2D's ray casts and box queries do not
        // look at filters, so Cast, Sweep and Pick still find the body.
        if (!settings->detectsCollisions) filter.maskBits = 0;
        for (b2Fixture* fixture = body.GetFixtureList(); fixture; fixture = fixture->GetNext())
            fixture->SetFilterData(filter);
        // Box2D would take a mass of 0 for a whole kilogram.
        const float mass = std::max(settings->mass, 1e-4f);
        // The centre of mass is put at the body's origin wherever the shapes lie, so the body
        // turns about the point that its pose names.
        const b2MassData massData{mass, {0, 0}, mass * InertiaOfAKilogram()};
        body.SetMassData(&massData);
        body.SetAwake(true);
        // A glide to where the body already is means a speed of 0. It stops a body that was moving
        // when it became kinematic, and also cancels a glide that Step has not yet carried out.
        if (settings->isKinematic) GlideTo(CurrentPose());
    }

    // Weighs the solid fixtures at density 1, so that mass equals area, and divides. A box of 2 by
    // 1 around the origin has area 2 and inertia 2 * (4 + 1) / 12 = 0.83, which makes 0.42 a
    // kilogram. Sensors and edges weigh nothing; a body with nothing else gets 1.
    float InertiaOfAKilogram() const {
        float area = 0, inertia = 0;
        for (const b2Fixture* fixture = body.GetFixtureList(); fixture; fixture = fixture->GetNext()) {
            b2MassData part;
            fixture->GetShape()->ComputeMass(&part, fixture->IsSensor() ? 0 : 1);
            area += part.mass;
            inertia += part.I;
        }
        return area > 0 ? inertia / area : 1;
    }

    b2Body& body;
    std::optional<BodySettings> settings;
};

// ---- joints ----

class FlatJoint final : public SimulatedJoint {
public:
    FlatJoint(b2Body& own, b2Body& connected, const JointSettings& settings) : world(*own.GetWorld()) {
        const auto create = [&](auto definition) {
            definition.bodyA = &own;
            definition.bodyB = &connected;
            definition.localAnchorA = ToBox2D(settings.anchor);
            definition.localAnchorB = ToBox2D(settings.connectedAnchor);
            return world.CreateJoint(&definition);
        };
        // A limit above 0 makes a rope, which leaves turning free. Otherwise the anchors are
        // pinned together, and the angle between the bodies at this moment counts as 0 for the
        // limits.
        joint = settings.limit > 0 ? create(Rope(settings.limit))
                                   : create(Hinge(connected.GetAngle() - own.GetAngle(), settings.mostAngles.z));
        // CreateJoint wakes nobody, and sleeping bodies would not follow the joint.
        own.SetAwake(true);
        connected.SetAwake(true);
    }
    // Has to run while both bodies exist, because Box2D destroys a body's joints along with it.
    ~FlatJoint() override { world.DestroyJoint(joint); }

private:
    static b2DistanceJointDef Rope(float length) {
        b2DistanceJointDef rope;
        // No stiffness is set and the least length stays 0, so the anchors may come closer but not
        // go further apart than this.
        rope.length = rope.maxLength = length;
        return rope;
    }

    static b2RevoluteJointDef Hinge(float angle, float most) {
        b2RevoluteJointDef hinge;
        hinge.referenceAngle = angle;
        hinge.enableLimit = most < Radians(180);
        hinge.lowerAngle = -most;
        hinge.upperAngle = most;
        return hinge;
    }

    b2World& world;
    b2Joint* joint;
};

// ---- the world ----

float LowestPointOf(const b2Body& body) {
    float lowest = INFINITY;
    for (const b2Fixture* fixture = body.GetFixtureList(); fixture; fixture = fixture->GetNext()) {
        b2AABB bounds;
        // Child 0 is the whole shape, since circles, boxes and single edges have just one.
        fixture->GetShape()->ComputeAABB(&bounds, body.GetTransform(), 0);
        if (!fixture->IsSensor()) lowest = std::min(lowest, bounds.lowerBound.y);
    }
    return lowest;
}

// They carry only what has its feet on them.
class OneWayPlatforms final : public b2ContactListener {
    // Box2D calls this in each step for a solid contact it is about to solve, and SetEnabled lasts
    // for that step only. So a rider can rise through a platform and then land on it.
    void PreSolve(b2Contact* contact, const b2Manifold*) override {
        const bool isFirst = IsOneWay(*contact->GetFixtureA());
        if (!isFirst && !IsOneWay(*contact->GetFixtureB())) return;
        constexpr float mostSunk = 0.1f;
        b2WorldManifold manifold;
        contact->GetWorldManifold(&manifold);
        const b2Body& rider = *(isFirst ? contact->GetFixtureB() : contact->GetFixtureA())->GetBody();
        // The normal points from A to B, so its sign is turned when the platform is B. Above 0.5
        // means within 60 degrees of straight up.
        const bool isAbove = (isFirst ? manifold.normal.y : -manifold.normal.y) > 0.5f;
        // With the contact at y = 2, a rider whose lowest point is at 1.95 is carried, and one at
        // 1.5 passes through.
        contact->SetEnabled(isAbove && LowestPointOf(rider) > manifold.points[0].y - mostSunk);
    }
};

Touch TouchOf(b2Contact& contact) {
    // B goes first so that the normal, which runs from A to B, points towards the first collider.
    b2Fixture &first = *contact.GetFixtureB(), &second = *contact.GetFixtureA();
    if (contact.GetManifold()->pointCount == 0)  // triggers have no points
        return {ColliderOf(first), ColliderOf(second), FromBox2D(first.GetBody()->GetPosition()), {}};
    b2WorldManifold manifold;
    contact.GetWorldManifold(&manifold);
    return {ColliderOf(first), ColliderOf(second), FromBox2D(manifold.points[0]), FromBox2D(manifold.normal)};
}

class FlatSimulation final : public Simulation {
public:
    explicit FlatSimulation(Vec3 gravity) : world(ToBox2D(gravity)) { world.SetContactListener(&platforms); }

    std::unique_ptr<SimulatedBody> AddBody(const Pose& pose) override {
        return std::make_unique<FlatBody>(world, pose);
    }

    std::unique_ptr<SimulatedJoint> AddJoint(SimulatedBody& own, SimulatedBody& connected,
                                             const JointSettings& settings) override {
        return std::make_unique<FlatJoint>(static_cast<FlatBody&>(own).Native(),
                                           static_cast<FlatBody&>(connected).Native(), settings);
    }

    void Step() override {
        world.Step(step, 8, 3);
        // A glide is meant for one step. Without this, a kinematic body would keep its speed and
        // drift past its goal.
        for (b2Body* body = world.GetBodyList(); body; body = body->GetNext()) {
            if (body->GetType() != b2_kinematicBody) continue;
            body->SetLinearVelocity({0, 0});
            body->SetAngularVelocity(0);
        }
    }

    void AddTouches(std::vector<Touch>& touches) override {
        // IsEnabled leaves out what PreSolve has switched off: passing up through a one-way
        // platform is no touch.
        for (b2Contact* contact = world.GetContactList(); contact; contact = contact->GetNext())
            if (contact->IsTouching() && contact->IsEnabled()) touches.push_back(TouchOf(*contact));
    }

    std::vector<ShapeHit> Cast(const Ray& ray, float length) override {
        struct Hits : b2RayCastCallback {
            float ReportFixture(b2Fixture* fixture, const b2Vec2& point, const b2Vec2& normal, float share) override {
                all.push_back({ColliderOf(*fixture), share * length, FromBox2D(point), FromBox2D(normal)});
                // Returning 1 leaves the ray at full length, so all fixtures on it are reported,
                // in no set order.
                return 1;
            }
            float length;
            std::vector<ShapeHit> all;
        } hits;
        hits.length = length;
        const b2Vec2 from = ToBox2D(ray.origin), to = ToBox2D(ray.At(length));
        // A ray along z shrinks to a point in two dimensions, and Box2D does not accept a ray
        // without length.
        if (b2DistanceSquared(from, to) > 0) world.RayCast(&hits, from, to);
        return std::move(hits.all);
    }

    std::vector<ShapeHit> Sweep(const Shape& shape, Vec3 direction, float length) override {
        std::vector<ShapeHit> hits;
        ForEachPart(shape, [&](const b2Shape& part) { SweepPart(part, ToBox2D(direction * length), hits); });
        return hits;
    }

    std::vector<ShapeHit> Pick(const Ray& ray, float length) override {
        // Where the ray crosses the plane z = 0: from z = -10 with a direction of z = 1 that is at
        // 10. A ray lying in the plane gives NaN, which fails both comparisons below and so finds
        // nothing.
        const float distance = -ray.origin.z / ray.direction.z;
        if (!(distance >= 0 && distance <= length)) return {};
        const b2Vec2 point = ToBox2D(ray.At(distance));
        std::vector<ShapeHit> hits;
        // The query only compares bounding boxes; TestPoint decides. Edges enclose no point, so
        // they are never picked.
        for (b2Fixture* const fixture : FixturesNear({point, point}))
            if (fixture->TestPoint(point))
                hits.push_back({ColliderOf(*fixture), distance, FromBox2D(point), way::back});
        return hits;
    }

private:
    std::vector<b2Fixture*> FixturesNear(const b2AABB& bounds) const {
        struct Found : b2QueryCallback {
            // The new element is a pointer that is not null, so this returns true and the query
            // goes on.
            bool ReportFixture(b2Fixture* fixture) override { return all.emplace_back(fixture); }
            std::vector<b2Fixture*> all;
        } found;
        world.QueryAABB(&found, bounds);
        return std::move(found.all);
    }

    void SweepPart(const b2Shape& part, b2Vec2 travel, std::vector<ShapeHit>& hits) const {
        b2ShapeCastInput input;
        input.proxyB.Set(&part, 0);
        // ForEachPart has already put the part in its place in the world.
        input.transformB.SetIdentity();
        input.translationB = travel;
        b2AABB bounds;
        part.ComputeAABB(&bounds, input.transformB, 0);
        // The bounds at the start and at the end, joined, cover the whole path.
        bounds.Combine({bounds.lowerBound + travel, bounds.upperBound + travel});
        for (b2Fixture* const fixture : FixturesNear(bounds)) {
            input.proxyA.Set(fixture->GetShape(), 0);
            input.transformA = fixture->GetBody()->GetTransform();
            if (b2ShapeCastOutput hit; b2ShapeCast(&hit, &input))
                hits.push_back({ColliderOf(*fixture), hit.lambda * travel.Length(), FromBox2D(hit.point),
                                FromBox2D(hit.normal)});
        }
    }

    // The world keeps a bare pointer to it. Declared first, it is destroyed last.
    OneWayPlatforms platforms;
    b2World world;
};

}  // namespace
}  // namespace Engine

// The caller owns the result, and has to delete its joints and bodies before it.
extern "C" Engine::Simulation* MakeSimulation(const Engine::Vec3& gravity) {
    return new Engine::FlatSimulation(gravity);
}
