#include "junior/behaviours/idle_behaviours.h"
#include "engine/objects/random.h"
#include "junior/actions/move_action_controller.h"
#include "junior/elements/element_mapper_controller.h"
#include "junior/elements/hop_beside.h"

namespace Kelmo::Junior {

DESCRIBE(IdleBehaviour, extends<ElementBehaviour>())
DESCRIBE(IdleMovingBehaviour, extends<ElementBehaviour>())

void IdleBehaviour::StartBehaviour() {
    Use<StandingStillActionController>().Execute({.Agent = Element()}, ThenSucceed());
}

void IdleBehaviour::OnBehaviourStopped() { Use<StandingStillActionController>().Cancel(Element()); }

// A small child could never feed who walks away from the food that is brought.
bool IdleMovingBehaviour::IsSomethingBrought() const {
    return std::ranges::any_of(Use<ElementMapperController>().AllActiveElements(), [](const auto& element) {
        return element->CurrentBehaviour() && element->CurrentBehaviour()->behaviour_id == EBehaviourId::UserDrag;
    });
}

void IdleMovingBehaviour::StartBehaviour() {
    if (IsSomethingBrought()) return Completed(Interrupted);
    MoveActionController& moves = Use<MoveActionController>();
    for (int tries = 0; Model() && tries < 10; ++tries) {
        const float distance = Random::Between(Model()->MoveDistanceRangeRange.x, Model()->MoveDistanceRangeRange.y);
        const Vec3 direction = Quaternion::About(way::up, Random::Between(0, 360)) * way::forward;
        const Vec3 place = Element().Position() + direction * distance;
        if (moves.IsPointOnGround(place) && !WouldBeHidden(Element(), place))
            return moves.Execute({.Agent = Element(), .TargetPosition = place}, ThenSucceed());
    }
    Completed(Interrupted);
}

void IdleMovingBehaviour::OnBehaviourStopped() { Use<MoveActionController>().Cancel(Element()); }

}  // namespace Kelmo::Junior
