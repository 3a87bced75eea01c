#include "junior/actions/eat_action_controller.h"
#include "core/utilities/extensions.h"
#include "junior/looks/particle_effect.h"

namespace Kelmo::Junior {

void EatActionController::Execute(ElementBehaviourManager& eater, ElementBehaviourManager& food,
                                  OnComplete onComplete) {
    Cancel(eater);
    food.SetInputEnabled(false);
    food.Look().ShowState("eaten");
    SetAnimatorSpeed(eater, 1);

    ParticleEffect::ShowAt(*food.node, "junior_crumbs", way::up);
    food.PlaySound("junior/eat");
    if (const IEater* const model = eater.Model().As<IEater>()) CrossFade(eater, model->EatAnimationClip, 0.1f);

    Sequence& meal = eater.Animate().Wait(1).WhenDone([eaten = Ref<Node>(*food.node), onComplete] {
        if (eaten) eaten->Destroy();
        CallBack(onComplete);
    });
    activeEatingSequences.Put(eater, {meal, food});
}

void EatActionController::Cancel(const ElementBehaviourManager& eater) {
    const auto [sequence, food] = activeEatingSequences.Take(eater);
    if (!SafeKill(sequence) || !food) return;
    food->Look().ShowState("");
    food->SetInputEnabled(true);
}

}  // namespace Kelmo::Junior
