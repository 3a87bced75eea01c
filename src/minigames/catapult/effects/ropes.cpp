#include "minigames/catapult/effects/ropes.h"

#include "engine/objects/random.h"
#include "engine/physics/colliders.h"
#include "engine/physics/joint.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/setting.h"
#include "engine/world/line_renderer.h"

namespace Kelmo::Catapult::Effects {

DESCRIBE(Ropehelper, property<&T::lookatme>())
DESCRIBE(Rubberbandhelper, property<&T::lookatme, &T::CustomDamp>())
DESCRIBE(PouchHelper, property<&T::lookatme>())
DESCRIBE(DrawRope, property<&T::StartofLine, &T::EndofLine>())
DESCRIBE(CatapultPanelRope, property<&T::ropePoint1, &T::ropePoint2>())
DESCRIBE(DrawPhysicalRope)
DESCRIBE(CurtainJoints)

static void DrawLineThrough(Node& holder, const std::vector<Ref<Node>>& nodes) {
    std::vector<Vec3>& points = holder.Get<LineRenderer>()->points;
    points.clear();
    for (const Ref<Node>& each : nodes) points.push_back(each->StagePosition());
}

// From origin to origin, as far as these are apart now.
static void Tether(Joint& joint) {
    joint.findsConnectedAnchor = false;
    joint.anchor = joint.connectedAnchor = {};
    joint.limit = (joint.connected->node->StagePosition() - joint.node->StagePosition()).Length();
}

void Rubberbandhelper::OnLateUpdate(float) {
    node->LookAt(lookatme->StagePosition(), node->Up());
    node->rotation.z = 0;
    if (const Ref<Rigidbody> body = node->Get<Rigidbody>()) body->SetVelocity(body->Velocity() * CustomDamp);
}

void DrawRope::OnUpdate(float) { DrawLineThrough(*node, {StartofLine, EndofLine}); }
void CatapultPanelRope::OnStarted() { DrawLineThrough(*node, {ropePoint1, ropePoint2}); }

void DrawPhysicalRope::OnStarted() {
    const std::vector<Ref<Node>>& segments = node->Children();
    for (std::size_t i = 0; i + 1 < segments.size(); ++i) {
        Joint& joint = segments[i]->Add<Joint>();
        joint.connected = segments[i + 1]->Get<Rigidbody>();
        Tether(joint);

        CapsuleCollider& capsule = segments[i]->Add<CapsuleCollider>();
        capsule.radius = Random::Between(0.04f, 0.08f);
        capsule.height = joint.limit + 0.2f;
        capsule.along = CylinderCollider::Along::Z;
        capsule.centre = way::forward * (capsule.height / 2);
        capsule.Refresh();
    }
}

void DrawPhysicalRope::OnLateUpdate(float) {
    const std::vector<Ref<Node>>& segments = node->Children();
    DrawLineThrough(*node, segments);
    for (std::size_t i = 0; i + 1 < segments.size(); ++i) segments[i]->LookAt(segments[i + 1]->StagePosition());
}

void CurtainJoints::OnStarted() { Tether(*node->Get<Joint>()); }

void CurtainJoints::OnPhysicsStep(float) {
    node->LookAt(node->Get<Joint>()->connected->node->StagePosition(), node->Up());
}

}  // namespace Kelmo::Catapult::Effects
