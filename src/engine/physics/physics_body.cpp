/*
 * Carries places from nodes to simulated bodies and back. FollowNode compares the node with the
 * placement last seen or written, and passes on only what the program has changed; AfterStep and
 * ShowBetweenSteps write the simulated pose to the node and record the new placement. Poses are
 * those of the node, in metres on the stage, while the simulation places bodies by their centre of
 * mass, so PoseOfCentre and AfterStep convert between the two. Shapes are rebuilt when colliders,
 * scale or parts have changed.
 */
#include "engine/physics/physics_body.h"

namespace Engine {

void ParentFrame::MoveToParentOf(const Node& node) {
    // While the parent stays the same, its values are not read again. A frame is therefore made
    // for one pass over the bodies and not kept.
    if (std::exchange(parent, node.Parent()) == node.Parent()) return;
    const bool isOrigin = !parent || parent->holdsWorld;
    toStage = isOrigin ? Transform() : parent->ToStage();
    fromStage = isOrigin || toStage.Volume() == 0 ? Transform() : toStage.Inverse();
    rotation = isOrigin ? Quaternion() : parent->StageRotation();
    size = isOrigin ? Vec2() : parent->RealSize();
}

PhysicsBody::PhysicsBody(Physics& physics, Node& node, Rigidbody* owner)
    : owner(owner), physics(Ref<Physics>(physics)), node(node), isFlat(physics.IsFlat()),
      metresPerUnit(physics.MetresPerUnit()), simulation(physics.Simulated()), simulated(simulation->AddBody({})) {
    physics.bodies.push_back(this);
}

PhysicsBody::~PhysicsBody() {
    // The joints' ties have to go first, while the simulated body they hold still exists.
    LetGoOfJoints();
    if (physics.Get()) std::erase(physics.Get()->bodies, this);
}

void PhysicsBody::LetGoOfJoints() {
    for (const Weak<Joint>& joint : std::exchange(joints, {}))
        if (joint.Get()) joint.Get()->LetGoOf(*this);
}

// ---- shapes ----

void PhysicsBody::Add(Collider& collider) {
    parts.push_back({&collider, {}});
    hasOtherShapes = true;
}

void PhysicsBody::Remove(Collider& collider) {
    std::erase_if(parts, [&](const Part& part) { return part.collider == &collider; });
    hasOtherShapes = true;
}

void PhysicsBody::Disband() {
    // The list is taken out first, since Detach calls Remove and Refresh may add to a body, either
    // of which would change it during the loop.
    for (const Part& part : std::exchange(parts, {})) {
        part.collider->Detach();
        if (part.collider->node && part.collider->node->IsActive()) part.collider->Refresh();
    }
}

// Allows a thousandth of the length, and at least 0.001: at length 200 that is 0.2. Without it,
// rounding alone could have shapes rebuilt.
static bool AreAlike(Vec3 a, Vec3 b) { return (a - b).Length() <= 1e-3f * std::max(a.Length(), 1.0f); }

Transform PhysicsBody::WithinBody(const Collider& collider) const {
    if (collider.node == &node) return {};
    const Transform own = node.ToStage();
    return own.Volume() == 0 ? Transform() : own.Inverse() * collider.node->ToStage();
}

bool PhysicsBody::HavePartsMoved() const {
    return std::ranges::any_of(parts, [this](const Part& part) {
        if (part.collider->node == &node) return false;
        // Compared with the time the shape was made, not with the last step, so a slow drift adds
        // up until it counts.
        const Transform now = WithinBody(*part.collider), &was = part.withinBody;
        return !AreAlike(now.origin, was.origin) || !AreAlike(now.right, was.right) || !AreAlike(now.up, was.up) ||
               !AreAlike(now.forward, was.forward);
    });
}

Shape PhysicsBody::ShapeOf(const Part& part) const {
    const Collider& collider = *part.collider;
    const Transform inMetres = TransformOf({}, {}, scale) * part.withinBody;
    const bool isOwn = collider.node == &node;
    Vec3 stretch = isOwn ? scale : inMetres.Scale();
    if (isFlat) stretch.z = 0;
    Shape shape = collider.ShapeAt(stretch);
    // Only a collider without a Rigidbody keeps its triangles.
    if (owner && shape.kind == Shape::Kind::Triangles) shape.kind = Shape::Kind::Hull;
    shape.pose.position = inMetres * collider.centre;
    // On the body's own node there is only scale between the two, and no turn to add.
    if (!isOwn) shape.pose.rotation = Quaternion::Of(inMetres) * shape.pose.rotation;
    shape.collider = collider.number;
    shape.friction = collider.friction;
    shape.bounciness = collider.bounciness;
    shape.isTrigger = collider.isTrigger;
    shape.isOneWay = collider.isOneWay;
    return shape;
}

static bool IsEmpty(const Shape& shape) {
    if (shape.kind == Shape::Kind::Edges) return shape.points.size() < 2;
    return shape.points.size() < 3 && shape.size == Vec3();
}

static Vec3 MiddleOfSolids(const std::vector<Shape>& shapes) {
    // The middle of the bounds around the solid shapes' middles, not their average: middles at x
    // 0, 0 and 6 give 3. Triggers don't count.
    Bounds3 middles;
    for (const Shape& shape : shapes) {
        Bounds3 points;
        for (const Vec3 point : shape.points) points.Include(point);
        const Vec3 middle = points.IsEmpty() || shape.kind != Shape::Kind::Hull ? Vec3() : points.Centre();
        if (!shape.isTrigger) middles.Include(shape.pose.position + shape.pose.rotation * middle);
    }
    return middles.IsEmpty() ? Vec3() : middles.Centre();
}

void PhysicsBody::MakeShapes() {
    std::vector<Shape> shapes;
    for (Part& part : parts) {
        part.withinBody = WithinBody(*part.collider);
        if (Shape shape = ShapeOf(part); !IsEmpty(shape)) shapes.push_back(std::move(shape));
    }
    const Vec3 next = owner && owner->centreOfMass ? *owner->centreOfMass * metresPerUnit : MiddleOfSolids(shapes);
    // Joints hold anchors measured from the old centre.
    if (std::exchange(centre, next) != next) LetGoOfJoints();  // they tie it anew
    // Shapes move back by the centre and the body's pose moves forward by it, so they stay in
    // place on the stage. With the centre at y 1, shapes go down by 1 and the body up by 1.
    for (Shape& shape : shapes) shape.pose.position = shape.pose.position - centre;
    simulated->SetPose(PoseOfCentre());
    simulated->SetShapes(shapes);
    hasOtherShapes = false;
}

// ---- from the node to the body ----

PhysicsBody::Placement PhysicsBody::PlacementIn(const ParentFrame& frame) const {
    return {node.LocalPosition(), node.rotation, node.scale, frame.toStage, frame.size};
}

SimulatedBody& PhysicsBody::UpToDate() {
    ParentFrame frame;
    FollowNode(frame);
    return *simulated;
}

void PhysicsBody::FollowNode(ParentFrame& frame) {
    frame.MoveToParentOf(node);
    if (const Placement now = PlacementIn(frame); now != placement) {
        TakePlace(now);
        // What the node's place within its parent has beyond its own position. At 130 with a
        // position of 30 this is 100, which Show subtracts again.
        anchor = frame.fromStage * node.StagePosition() - now.position;
    }
    if (hasOtherShapes || HavePartsMoved()) MakeShapes();
    if (owner && settings != owner->settings) simulated->SetSettings(settings.emplace(owner->settings));
}

// What the program has left alone stays as the simulation has it, which the node may not show yet.
void PhysicsBody::TakePlace(const Placement& now) {
    // A changed parent transform or size moves the node without changing its own fields, so place
    // and turn are both taken anew.
    const bool isCarried = !placement || now.parent != placement->parent || now.parentSize != placement->parentSize;
    const bool hasMoved = isCarried || now.position != placement->position;
    const bool hasTurned = isCarried || now.rotation != placement->rotation;
    const Transform toStage = node.ToStage();
    // Both poses are set, so a node that the program moves jumps there and is not shown on the
    // way.
    if (hasMoved) lastPose.position = pose.position = toStage.origin * metresPerUnit;
    if (hasTurned) lastPose.rotation = pose.rotation = node.StageRotation();
    const Vec3 next{Dot(toStage.right, node.Right()), Dot(toStage.up, node.Up()), Dot(toStage.forward, node.Forward())};
    if (!placement || !AreAlike(next, scale * (1 / metresPerUnit))) {
        scale = next * metresPerUnit;
        hasOtherShapes = true;
    }
    placement = now;
    if (hasMoved || hasTurned) simulated->SetPose(PoseOfCentre());
}

void PhysicsBody::BeforeStep() {
    // Kept before a goal changes the pose, so a smooth body is also shown on its way to the goal.
    lastPose = pose;
    if (!owner) return;
    // A force lasts for one step: it is taken out here and becomes an impulse of force times the
    // step's length.
    if (const Vec3 force = std::exchange(owner->force, {}); force != Vec3())
        owner->AddImpulse(force * Simulation::step);
    const std::optional<Vec3> goal = std::exchange(owner->goal, std::nullopt);
    if (!goal) return;
    pose.position = *goal * metresPerUnit;
    owner->settings.isKinematic ? simulated->GlideTo(PoseOfCentre()) : simulated->SetPose(PoseOfCentre());
}

// ---- from the body to the node ----

void PhysicsBody::AfterStep(ParentFrame& frame) {
    if (!owner) return;
    // A kinematic body keeps the pose its goal gave it, and a sleeping one keeps its last.
    if (!owner->settings.isKinematic && simulated->IsAwake()) {
        const Pose now = simulated->CurrentPose();
        const float depth = pose.position.z;
        if (!isFlat || owner->settings.turns.z != 0) pose.rotation = now.rotation;
        // Needs the new rotation from the line above, as the centre turns with the body.
        pose.position = now.position - pose.rotation * centre;
        // The flat simulation does not decide z, so the node's depth is put back.
        if (isFlat) pose.position.z = depth;
    }
    // A body that has come to rest may still be shown short of its last pose, and needs this one
    // more time.
    if (pose != lastPose || lagsBehind) Show(pose, frame);
    lagsBehind = false;
}

void PhysicsBody::ShowBetweenSteps(float share, ParentFrame& frame) {
    if (!owner || !owner->isSmooth || pose == lastPose) return;
    // Takes over what the program has changed since the step, which Show would otherwise
    // overwrite.
    FollowNode(frame);
    Show({Between(lastPose.position, pose.position, share), Between(lastPose.rotation, pose.rotation, share)}, frame);
    lagsBehind = true;
}

void PhysicsBody::Show(const Pose& shown, ParentFrame& frame) {
    frame.MoveToParentOf(node);
    node.SetLocalPosition(frame.fromStage * (shown.position * (1 / metresPerUnit)) - anchor);
    // An unturned node keeps its angles exactly as written, without a detour through quaternions.
    if (pose.rotation != lastPose.rotation || lagsBehind)
        node.SetLocalRotation(frame.rotation.Inverse() * shown.rotation);
    // Recorded after writing, or the next FollowNode would take this for a change by the program.
    placement = PlacementIn(frame);
}

}  // namespace Engine
