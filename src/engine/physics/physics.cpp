/*
 * Runs the simulation, reports its contacts and answers rays. A step takes over what the program
 * did to the nodes, lets bodies and joints prepare, simulates, writes the results back and then
 * tells the listeners. Between steps, OnUpdate shows smooth bodies part of the way. The simulation
 * counts in metres and names colliders by number, so lengths are converted on the way in and out,
 * and numbers are looked up again before use.
 */
#include "engine/physics/physics.h"
#include "engine/files/modules.h"
#include "engine/physics/joint.h"
#include "engine/physics/physics_body.h"
#include "engine/scene/setting.h"
#include "engine/world/world.h"

namespace Engine {

DESCRIBE(Physics, property<&T::gravity>())
DESCRIBE(Physics2D, extends<Physics>())

Ref<Physics> Physics::Of(const Node& node) {
    const Ref<Physics> found = node.GetAbove<Physics>();
    if (!found) throw std::invalid_argument("there is no Physics above " + node.name);
    return found;
}

// Most runs of the app need neither library, so each is loaded with its first body.
const std::shared_ptr<Simulation>& Physics::Simulated() {
    // A PhysicsBody calls this as it is made, so wherever there are bodies there is a simulation.
    // That is why the other functions test for bodies before they use it. Gravity is read only
    // here, when the simulation is made.
    if (simulation) return simulation;
    const auto make = FindInModule<SimulationMaker>(IsFlat() ? "physics-2d" : "physics-3d", "MakeSimulation");
    simulation.reset(make(gravity));
    return simulation;
}

// ---- steps ----

void Physics::FollowNodes() {
    ParentFrame frame;
    for (PhysicsBody* const body : bodies) body->FollowNode(frame);
}

void Physics::OnPhysicsStep(float seconds) {
    sinceStep -= seconds;
    Step();
}

void Physics::Step() {
    if (bodies.empty()) return;
    // Nodes come first, so that joints and the simulation work with current places, scales and
    // centres of mass. Joints come after the bodies because a goal may still move a body in its
    // BeforeStep.
    FollowNodes();
    for (PhysicsBody* const body : bodies) body->BeforeStep();
    for (Joint* const joint : joints) joint->BeforeStep();
    simulation->Step();
    ParentFrame frame;
    for (PhysicsBody* const body : bodies) body->AfterStep(frame);
    ReportContacts();
}

void Physics::OnUpdate(float seconds) {
    // Kept within one step, so the share below runs from 0, the pose before the last step, to 1,
    // the newest. At 0.4 of a step, an update lasting 0.3 of one shows bodies 0.7 of the way.
    sinceStep = std::clamp(sinceStep + seconds, 0.0f, Simulation::step);
    ParentFrame frame;
    for (PhysicsBody* const body : bodies) body->ShowBetweenSteps(sinceStep / Simulation::step, frame);
}

// ---- contacts ----

static std::int64_t PairOf(const Touch& touch) {
    // The same key whichever collider comes first: 7 with 3 and 3 with 7 both have 3 in the upper
    // half and 7 in the lower.
    return std::int64_t{std::min(touch.first, touch.second)} << 32 | std::max(touch.first, touch.second);
}

void Physics::ReportContacts() {
    std::swap(touches, lastTouches);
    touches.clear();
    simulation->AddTouches(touches);
    // Both lists must be sorted by pair for set_difference. A pair that touches at several points
    // is kept once, so it begins and ends once.
    std::ranges::sort(touches, {}, PairOf);
    touches.erase(std::ranges::unique(touches, {}, PairOf).begin(), touches.end());
    // Separate lists, so a listener that calls Step and so changes the touches does not disturb
    // the loops below. Ends are told before beginnings.
    std::vector<Touch> ended, begun;
    std::ranges::set_difference(lastTouches, touches, std::back_inserter(ended), {}, PairOf, PairOf);
    std::ranges::set_difference(touches, lastTouches, std::back_inserter(begun), {}, PairOf, PairOf);
    for (const Touch& touch : ended) Report(touch, false);
    for (const Touch& touch : begun) Report(touch, true);
}

Ref<Collider> Physics::Find(int collider) const {
    const auto found = colliders.find(collider);
    return found == colliders.end() ? nullptr : Ref<Collider>(*found->second);
}

static void Tell(const Contact& contact, void (ContactHandler::*event)(const Contact&)) {
    if (!contact.own || !contact.other) return;  // who was told first has destroyed one
    // Gathered before the first call, so listeners may add or remove components meanwhile. Whether
    // one is still running is asked when its turn comes. The body's components join only if it
    // lies on another node, or they would be told twice.
    std::vector<Ref<Component>> listeners = contact.own->node->Components();
    if (const Ref<Rigidbody> body = contact.own->Body(); body && body->node != contact.own->node)
        std::ranges::copy(body->node->Components(), std::back_inserter(listeners));
    for (const Ref<Component>& listener : listeners)
        if (auto* const handler = dynamic_cast<ContactHandler*>(listener.Get()); handler && listener->IsRunning())
            Attempt(listener->Class().name, [&] { (handler->*event)(contact); });
}

void Physics::Report(const Touch& touch, bool begins) {
    const Ref<Collider> first = Find(touch.first), second = Find(touch.second);
    // A collider that was switched off is no longer found by its number, so its touches are
    // dropped. Listeners of an earlier touch can cause this too, which is why it is checked for
    // each touch.
    if (!first || !second || !node) return;
    const auto ofTrigger = begins ? &ContactHandler::OnTriggerEnter : &ContactHandler::OnTriggerExit;
    const auto ofSolids = begins ? &ContactHandler::OnContactBegin : &ContactHandler::OnContactEnd;
    const auto event = first->isTrigger || second->isTrigger ? ofTrigger : ofSolids;
    const Vec3 point = touch.point * (1 / MetresPerUnit());
    Tell({first, second, point, touch.normal}, event);
    Tell({second, first, point, -touch.normal}, event);
}

// ---- rays and sweeps ----

static std::optional<Hit> Nearest(const std::vector<Hit>& hits) {
    return hits.empty() ? std::nullopt : std::optional(hits.front());
}

Ray Physics::InMetres(const Ray& ray) const { return {ray.origin * MetresPerUnit(), ray.direction.Normalized()}; }

std::vector<Hit> Physics::Sorted(const std::vector<ShapeHit>& found, Targets targets) const {
    std::vector<ShapeHit> byDistance = found;
    // At equal distances the collider's number decides, which keeps the order definite.
    std::ranges::sort(byDistance, {}, [](const ShapeHit& hit) { return std::pair(hit.distance, hit.collider); });
    const float units = 1 / MetresPerUnit();
    std::vector<Hit> hits;
    for (const ShapeHit& hit : byDistance) {
        const Ref<Collider> collider = Find(hit.collider);
        // Only the nearest hit of a collider stays: A at 1, B at 2 and A at 3 give A, B.
        if (!collider || std::ranges::count(hits, collider, &Hit::collider)) continue;
        if (targets.layers.Has(collider->node->LayerInEffect()) && (targets.includesTriggers || !collider->isTrigger))
            hits.push_back({collider, hit.point * units, hit.normal, hit.distance * units});
    }
    return hits;
}

std::vector<Hit> Physics::RaycastAll(const Ray& ray, float length, Targets targets) {
    // Without bodies there may be no simulation to ask, and a zero direction can't be normalized.
    if (bodies.empty() || length <= 0 || ray.direction == Vec3()) return {};
    // The program may have moved nodes since the last step.
    FollowNodes();
    return Sorted(simulation->Cast(InMetres(ray), length * MetresPerUnit()), targets);
}

std::vector<Hit> Physics::Sweep(const Ray& ray, Shape shape, float length, Targets targets) {
    if (bodies.empty() || length <= 0 || ray.direction == Vec3()) return {};
    FollowNodes();
    const auto [origin, direction] = InMetres(ray);
    shape.pose.position = origin;
    shape.size = shape.size * MetresPerUnit();
    return Sorted(simulation->Sweep(shape, direction, length * MetresPerUnit()), targets);
}

std::optional<Hit> Physics::Raycast(const Ray& ray, float length, Targets targets) {
    return Nearest(RaycastAll(ray, length, targets));
}

std::optional<Hit> Physics::SphereCast(const Ray& ray, float radius, float length, Targets targets) {
    return Nearest(Sweep(ray, {.kind = Shape::Kind::Sphere, .size = Vec3{2, 2, 2} * radius}, length, targets));
}

std::vector<Hit> Physics::BoxCastAll(const Ray& ray, Vec3 size, Quaternion rotation, float length, Targets targets) {
    return Sweep(ray, {.kind = Shape::Kind::Box, .size = size, .pose = {{}, rotation}}, length, targets);
}

std::optional<Hit> Physics::Pick(const Ray& ray, float length, Targets targets) {
    if (bodies.empty()) return {};
    FollowNodes();
    std::vector<Hit> hits = Sorted(simulation->Pick(InMetres(ray), length * MetresPerUnit()), targets);
    // Removed before the nearest is chosen, so a collider that doesn't catch touches doesn't
    // shield those behind it.
    std::erase_if(hits, [](const Hit& hit) { return !hit.collider->catchesTouches; });
    return Nearest(hits);
}

Ref<Node> Physics::TouchedInWorld(Vec2 onStage) const {
    // The first camera with a hit decides, even if a later one has a nearer hit. Its culling mask
    // limits the hits to layers it shows.
    for (const Ref<WorldCamera>& camera : node->Get<World>()->CamerasAt(onStage))
        if (const std::optional<Hit> hit = Of(*node)->Pick(camera->RayAt(onStage), camera->far, {camera->cullingMask}))
            return *hit->collider->node;
    return {};
}

}  // namespace Engine
