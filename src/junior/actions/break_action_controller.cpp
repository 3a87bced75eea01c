/*
 * Breaks an element as one sequence, and marks it as breaking by an entry in a table. Execute
 * changes the look and fades it; the end of the fade removes the entry and calls back.
 * TryFindBreaker reads the same table, but leaves the decision to break to the element's own
 * behaviour.
 */
#include "junior/actions/break_action_controller.h"
#include "core/utilities/extensions.h"
#include "junior/elements/element_mapper_controller.h"

namespace Kelmo::Junior {

void BreakActionController::Execute(ElementBehaviourManager& element, OnComplete onComplete) {
    Log().Info("Break executing on gameObject: {0}", element.node->name);
    element.SetInputEnabled(false);
    if (activeBreaks.Find(element)) return Cancel(element);

    if (const IBreakable* const model = element.Model().As<IBreakable>()) {
        // A missing clip is only logged; the broken look and the fade follow all the same.
        if (model->BreakAudioClip.empty()) Log().Error("BreakAudioClip not available");
        element.PlaySound(model->BreakAudioClip);
        element.Look().Show(model->BrokenState);
    }
    activeBreaks.Put(element, element.Animate()
                                  .Wait(0.05f)
                                  .Append(To<&ElementLook::Alpha, &ElementLook::SetAlpha>(element.Look(), 0, 0.2f))
                                  .WhenDone([this, &element, onComplete] {
                                      // Removed first, so that the callback finds the element no
                                      // longer breaking.
                                      activeBreaks.Take(element);
                                      CallBack(onComplete);
                                  }));
}

void BreakActionController::Cancel(const ElementBehaviourManager& element) {
    if (const Ref<Sequence>* const fade = activeBreaks.Find(element)) SafeKill(*fade);
}

bool BreakActionController::TryFindBreaker(ElementBehaviourManager& breakable) {
    const Ref<IBreakRequest> behaviour = breakable.node->Get<IBreakRequest>();
    if (!behaviour || activeBreaks.Find(breakable)) return false;
    for (const auto& breaker : Use<ElementMapperController>().GetActiveElementsWithAttribute<IBreaker>()) {
        // With the default of 1, a breaker at 0.99 is near enough and one at exactly 1 is not. The
        // first that fits is taken, not the nearest.
        if ((breaker->Position() - breakable.Position()).Length() >= breakDistance) continue;
        behaviour->RequestBreak(*breaker);
        return true;
    }
    return false;
}

}  // namespace Kelmo::Junior
