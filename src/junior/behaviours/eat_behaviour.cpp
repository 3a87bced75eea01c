#include "junior/behaviours/eat_behaviour.h"
#include "junior/actions/eat_action_controller.h"

namespace Kelmo::Junior {

DESCRIBE(EatBehaviour, extends<ElementBehaviour>())

void EatBehaviour::OnCreated() {
    Listen(Element().OnTargetInteracted, &EatBehaviour::HandleTargetInteraction);
    Listen(Element().OnInteractedWith, &EatBehaviour::HandleTargetInteraction);
}

// Nobody would free the food of an eater that has gone.
void EatBehaviour::OnDisabled() { Use<EatActionController>().Cancel(Element()); }

// A meal that turns it into something else is its only one.
bool EatBehaviour::HasToFinish() const { return Element().GetBehaviourById(EBehaviourId::Transform) != nullptr; }

bool EatBehaviour::CanEatEatable(const IEater& eater, const ElementModel& food) {
    const auto isOne = [&](EElementId id) { return food.IsRelatedToOrIs(id); };
    return !eater.Eatables.empty() && std::ranges::all_of(eater.Eatables, isOne);
}

bool EatBehaviour::IsAlreadyEating(const ElementBehaviourManager& other) const {
    return interactionTarget && interactionTarget.Get() != &other;
}

void EatBehaviour::HandleTargetInteraction(ElementBehaviourManager& other) {
    if (!other.Model().Is<IEatable>()) return;
    const IEater* const eater = Element().Model().As<IEater>();
    if (!eater) return Log().Error("Eater or Food Model is null");
    if (!CanEatEatable(*eater, other.Model()) || interactionTarget.Get() == &other) return;
    if (IsAlreadyEating(other)) {
        if (HasToFinish()) return;
        Completed(Interrupted);
    }
    requestTarget = other;
    Request();
}

void EatBehaviour::StartBehaviour() {
    if (!requestTarget || !requestTarget->Model().Is<IEatable>()) {
        Log().Error("could not find foodModel on {0}", requestTarget ? requestTarget->node->name : "");
        return Completed(Interrupted);
    }
    interactionTarget = requestTarget;
    Use<EatActionController>().Execute(Element(), *interactionTarget, Then(&EatBehaviour::CompleteBehaviour));
}

void EatBehaviour::CompleteBehaviour() {
    Completed(Succeeded);
    Element().AskToShow(happyEmotionRequest);
}

void EatBehaviour::OnBehaviourStopped() {
    Use<EatActionController>().Cancel(Element());
    requestTarget = interactionTarget = nullptr;
}

}  // namespace Kelmo::Junior
