#include "junior/behaviours/idle_behaviours.h"
#include "engine/objects/random.h"
#include "junior/actions/move_action_controller.h"
#include "junior/elements/element_mapper_controller.h"

namespace Kelmo::Junior {

DESCRIBE(IdleBehaviour, extends<ElementBehaviour>())
DESCRIBE(IdleMovingBehaviour, extends<ElementBehaviour>())

void IdleBehaviour::StartBehaviour() {
    Use<StandingStillActionController>().Execute({.Agent = Element()}, ThenSucceed());
}

void IdleBehaviour::OnBehaviourStopped() { Use<StandingStillActionController>().Cancel(Element()); }

// Behind the main character or Mivo: whoever taps there gets these.
bool IdleMovingBehaviour::IsHidden(Vec3 place) const {
    constexpr Rect hidden{{-1, 0}, {1, 2.4f}};  // in x and z, from them
    return std::ranges::any_of(Use<ElementMapperController>().AllActiveElements(), [&](const auto& other) {
        const EElementId id = other->Model().id;
        const Vec3 off = place - other->Position();
        return (id == EElementId::MainCharacter || id == EElementId::Mivo) && hidden.Contains({off.x, off.z});
    });
}

void IdleMovingBehaviour::StartBehaviour() {
    MoveActionController& moves = Use<MoveActionController>();
    for (int tries = 0; Model() && tries < 10; ++tries) {
        const float distance = Random::Between(Model()->MoveDistanceRangeRange.x, Model()->MoveDistanceRangeRange.y);
        const Vec3 direction = Quaternion::About(way::up, Random::Between(0, 360)) * way::forward;
        const Vec3 place = Element().Position() + direction * distance;
        if (moves.IsPointOnGround(place) && !IsHidden(place))
            return moves.Execute({.Agent = Element(), .TargetPosition = place}, ThenSucceed());
    }
    Completed(Interrupted);
}

void IdleMovingBehaviour::OnBehaviourStopped() { Use<MoveActionController>().Cancel(Element()); }

}  // namespace Kelmo::Junior
