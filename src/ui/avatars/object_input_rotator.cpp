#include "ui/avatars/object_input_rotator.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo {

DESCRIBE(ObjectInputRotator, extends<Component>(), property<&T::drag, &T::speedScale>())

void ObjectInputRotator::SetRotatingTarget(const Ref<Node>& next) {
    target = next;
    velocity = 0;
    lastPosition = node->stage.pointers.First().position;  // the finger may be down already
    SetEnabled(target != nullptr);
}

// A quick tap comes and goes within one frame.
void ObjectInputRotator::OnUpdate(float seconds) {
    if (!target) return;
    const Pointer& finger = node->stage.pointers.First();
    if (finger.wentDown) {
        lastPosition = finger.position;
        StartInputRotation();
    }
    const float moved = std::exchange(lastPosition, finger.position).x - finger.position.x;
    const float speed = seconds > 0 ? speedScale * moved / seconds : 0;
    if (finger.isDown) {
        velocity = speed;
        return Turn();
    }
    if (finger.wentUp) {
        velocity += (speed - velocity) * 0.5f;
        EndInputRotation();
    }
    Turn();
    velocity *= std::clamp(drag, 0.0f, 1.0f);
}

void ObjectInputRotator::Turn() {
    constexpr float unseen = 0.001f;
    if (!target || std::abs(velocity) < unseen) return;
    target->SetStageRotation(Quaternion::About(way::up, velocity) * target->StageRotation());
}

}  // namespace Kelmo
