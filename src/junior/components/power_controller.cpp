#include "junior/components/power_controller.h"
#include "junior/elements/element_mapper_controller.h"
#include "junior/world/power_spawn_controller.h"

namespace Kelmo::Junior {

// A behaviour is stopped however it ends, so that one which is interrupted does not block for ever.
void PowerController::OnLoaded() {
    ElementMapperController& elements = Use<ElementMapperController>();
    elements.OnBehaviourStarted.Add(*this, std::bind_front(&PowerController::HandleStarted, this));
    elements.OnBehaviourStopped.Add(*this, std::bind_front(&PowerController::HandleEnded, this));
}

bool PowerController::IsBlocking(const ElementBehaviour& behaviour) const {
    return std::ranges::count(blockingBehaviours, behaviour.behaviour_id) > 0;
}

void PowerController::HandleStarted(ElementBehaviour& behaviour) {
    const bool hasEndedAlready = behaviour.Element().CurrentBehaviour().Get() != &behaviour;
    if (!IsBlocking(behaviour) || hasEndedAlready) return;
    std::erase(activeBlockingBehaviours, nullptr);  // of a world that was left meanwhile
    if (activeBlockingBehaviours.empty()) BlockPowers();
    activeBlockingBehaviours.push_back(behaviour);
}

void PowerController::HandleEnded(ElementBehaviour& behaviour) {
    if (!IsBlocking(behaviour)) return;
    std::erase(activeBlockingBehaviours, Ref<ElementBehaviour>(behaviour));
    if (activeBlockingBehaviours.empty()) EnablePowers();
}

void PowerController::BlockPowers() {
    Use<PowerSpawnController>().SetBlockingPowers(true);
    for (const auto& power : Use<ElementMapperController>().GetActiveElementsWithID(EElementId::Power)) {
        disabledElements.push_back(*power->node);
        power->node->SetActive(false);
    }
}

void PowerController::EnablePowers() {
    Use<PowerSpawnController>().SetBlockingPowers(false);
    for (const Ref<Node>& power : std::exchange(disabledElements, {}))
        if (power) power->SetActive(true);
}

}  // namespace Kelmo::Junior
