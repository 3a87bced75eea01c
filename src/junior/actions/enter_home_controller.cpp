/*
 * Takes a creature through a stay in a shelter: the walk, the shrinking, the time inside while
 * switched off, and the growing back outside. One occupancy object passes through these steps, and
 * its ActiveSequence is replaced as they change. It is recorded by home before the walk begins, so
 * the home counts as occupied until the occupant has grown back or has been abandoned.
 */
#include "junior/actions/enter_home_controller.h"
#include "core/utilities/extensions.h"
#include "junior/actions/move_action_controller.h"
#include "junior/components/look_components.h"
#include "junior/elements/taps.h"

namespace Kelmo::Junior {

static void ShowShelter(const ElementBehaviourManager& home, bool isFull) {
    if (const Ref<ShelterSprite> sprite = home.node->Get<ShelterSprite>()) sprite->SetShelterState(isFull);
}

void EnterHomeController::Execute(const Ref<EnterHomeOccupancy>& occupancy) {
    SetAnimatorSpeed(*occupancy->Occupant, 1);
    // The newcomer hears its OnCancel at once; the recorded occupant hears its own after it has
    // grown back.
    if (IsHomeOccupied(*occupancy->Home)) {
        Cancel(*occupancy->Home);
        return CallBack(occupancy->OnCancel);
    }
    occupancy->Occupant->SetInputEnabled(false);
    homeOccupancies.Put(*occupancy->Home, occupancy);
    // A walk that is refused, for want of a grounded path for instance, calls back too. The
    // shrinking then carries the occupant the whole way to the home.
    Use<MoveActionController>().Execute({.Agent = occupancy->Occupant, .TargetPosition = occupancy->Home->Position()},
                                        [this, occupancy] { ShrinkInto(occupancy); });
}

void EnterHomeController::ShrinkInto(const Ref<EnterHomeOccupancy>& occupancy) {
    ElementBehaviourManager& occupant = *occupancy->Occupant;
    occupancy->ActiveSequence = occupant.Animate()
                                    .Append(occupant.MoveTo(occupancy->Home->Position(), 1, ease::InSine))
                                    .Join(occupant.ScaleTo(0, 1, ease::InQuad))
                                    .WhenDone([this, occupancy] { Settle(*occupancy); });
}

void EnterHomeController::Settle(EnterHomeOccupancy& occupancy) {
    ElementBehaviourManager& home = *occupancy.Home;
    // Filled only here, so it also tells that the occupant has settled: Abandon does nothing from
    // then on.
    occupancy.TapHandlerAction = [this, &home] { ExitHome(home); };
    if (const auto taps = home.node->Get<ElementTapHandler>())
        taps->PushTapHandler<&EnterHomeOccupancy::Tapped>(occupancy);
    ShowShelter(home, true);
    CallBack(occupancy.OnComplete);
    // Switched off last, so that whoever OnComplete reaches still finds the occupant active.
    occupancy.Occupant->node->SetActive(false);
}

void EnterHomeController::Leave(ElementBehaviourManager& home, bool isCancelled) {
    if (!IsHomeOccupied(home)) return;
    const Ref<EnterHomeOccupancy> occupancy = *homeOccupancies.Find(home);
    if (!occupancy->Occupant) return;
    ElementBehaviourManager& occupant = *occupancy->Occupant;
    Use<MoveActionController>().Cancel(occupant);
    occupant.SetPosition(home.Position() + way::back * 0.05f);  // in front of it
    occupant.node->SetActive(true);
    occupant.SetInputEnabled(true);

    SafeKill(occupancy->ActiveSequence);
    ShowShelter(home, false);
    const auto grow = [&grown = *occupant.node](float size) {  // whichever way it turns meanwhile
        grown.scale = {std::copysign(size, grown.scale.x), size, size};
    };
    // Growth starts from the present height: an occupant stopped at 0.4 on its way in goes on from
    // 0.4.
    occupancy->ActiveSequence = occupant.Animate()
                                    .Append(FromTo(occupant.node->scale.y, 1, 1, grow, ease::InQuad))
                                    .WhenDone([this, occupancy, isCancelled] {
                                        // The record is kept until the growth ends, so no other
                                        // creature is let in meanwhile. The home may be gone by
                                        // then, hence the test.
                                        if (occupancy->Home) homeOccupancies.Take(*occupancy->Home);
                                        if (isCancelled) CallBack(occupancy->OnCancel);
                                    });
    if (const auto taps = home.node->Get<ElementTapHandler>())
        taps->RemoveTapHandler<&EnterHomeOccupancy::Tapped>(*occupancy);
}

void EnterHomeController::Abandon(const EnterHomeOccupancy& occupancy) {
    const Ref<EnterHomeOccupancy>* const recorded = occupancy.Home ? homeOccupancies.Find(*occupancy.Home) : nullptr;
    // Leaves alone an occupancy that is not the one recorded for its home, and one that has
    // settled. Neither callback is called for one that is abandoned.
    if (!recorded || recorded->Get() != &occupancy || occupancy.TapHandlerAction) return;
    Use<MoveActionController>().Cancel(*occupancy.Occupant);
    SafeKill(occupancy.ActiveSequence);
    occupancy.Occupant->node->scale = {1, 1, 1};
    occupancy.Occupant->SetInputEnabled(true);
    homeOccupancies.Take(*occupancy.Home);
}

}  // namespace Kelmo::Junior
