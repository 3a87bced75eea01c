/*
 * Runs a meal as a timed sequence on the eater, recorded by eater together with its food. Execute
 * cancels an earlier meal of the same eater before it touches the new food, so that only one meal
 * per eater is recorded.
 */
#include "junior/actions/eat_action_controller.h"
#include "core/utilities/extensions.h"
#include "junior/looks/particle_effect.h"

namespace Kelmo::Junior {

// What was dropped on the eater lies behind it, and is drawn in front for the meal.
static void SetBeingEaten(ElementBehaviourManager& food, bool isEaten) {
    food.SetInputEnabled(!isEaten);
    food.Look().ShowState(isEaten ? "eaten" : "");
    food.Look().picture->drawOrder = isEaten ? 1 : 0;
}

void EatActionController::Execute(ElementBehaviourManager& eater, ElementBehaviourManager& food,
                                  OnComplete onComplete) {
    Cancel(eater);
    SetBeingEaten(food, true);
    SetAnimatorSpeed(eater, 1);

    ParticleEffect::ShowAt(*food.node, "junior_crumbs", way::up);
    food.PlaySound("junior/eat");
    if (const IEater* const model = eater.Model().As<IEater>()) CrossFade(eater, model->EatAnimationClip, 0.1f);

    // The food may be gone before the second is over, hence the test; the callback comes either
    // way.
    Sequence& meal = eater.Animate().Wait(1).WhenDone([eaten = Ref<Node>(*food.node), onComplete] {
        if (eaten) eaten->Destroy();
        CallBack(onComplete);
    });
    activeEatingSequences.Put(eater, {meal, food});
}

void EatActionController::Cancel(const ElementBehaviourManager& eater) {
    const auto [sequence, food] = activeEatingSequences.Take(eater);
    // A finished meal stays recorded until the next Take, so the food is restored only if the kill
    // succeeds and the food still exists.
    if (SafeKill(sequence) && food) SetBeingEaten(*food, false);
}

}  // namespace Kelmo::Junior
