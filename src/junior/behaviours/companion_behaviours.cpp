#include "junior/behaviours/companion_behaviours.h"
#include "junior/actions/follow_action_controller.h"
#include "junior/behaviours/performing_behaviours.h"
#include "junior/components/look_components.h"
#include "junior/elements/element_mapper_controller.h"
#include "junior/elements/hop_beside.h"
#include "junior/elements/taps.h"

namespace Kelmo::Junior {

DESCRIBE(FollowBehaviour, extends<ElementBehaviour>())
DESCRIBE(EnterHomeBehaviour, extends<ElementBehaviour>())
DESCRIBE(StalkingBehaviour, extends<ElementBehaviour>())

// ---- following ----

void FollowBehaviour::OnEnabled() { Element().Taps().PushTapHandler<&FollowBehaviour::RequestFollow>(*this); }

void FollowBehaviour::OnDisabled() {
    Element().Taps().RemoveTapHandler<&FollowBehaviour::RequestFollow>(*this);
    Completed(UserCancelled);
}

// A creature that comes along unasked obeys at once, too.
void FollowBehaviour::RequestFollow() {
    PerformingBehaviour::EndFor(Element());
    if (const auto stalking = Element().CurrentBehaviour().As<StalkingBehaviour>()) stalking->GiveWay();
    Request();
}

// Whom it follows is settled only now, as what ran while it waited for its turn may have followed somebody else.
void FollowBehaviour::StartBehaviour() {
    currentTarget = Use<ElementMapperController>().MainCharacterElement();
    if (!Model() || !currentTarget) return Completed(Interrupted);
    Model()->FollowTarget = *currentTarget->node;
    Use<FollowActionController>().Execute(
        {.Agent = Element(), .Loop = true, .SpeedMultiplier = Model()->FollowSpeedMultiplier}, nullptr);
    Element().Taps().PushTapHandler<&FollowBehaviour::CancelBehaviourOnTap>(*this);
    OnFollowStarted(*currentTarget);
}

void FollowBehaviour::OnBehaviourStopped() {
    if (currentTarget) OnFollowStopped(*currentTarget);
    Element().Taps().RemoveTapHandler<&FollowBehaviour::CancelBehaviourOnTap>(*this);
    Use<FollowActionController>().Cancel(Element());
    if (Model()) Model()->FollowTarget = nullptr;
    currentTarget = nullptr;
}

// ---- going home ----

void EnterHomeBehaviour::OnCreated() {
    const Ref<FollowBehaviour> followBehaviour = node->Get<FollowBehaviour>();
    Listen(followBehaviour->OnFollowStarted, &EnterHomeBehaviour::HandleOnFollowStarted);
    Listen(followBehaviour->OnFollowStopped, &EnterHomeBehaviour::HandleOnFollowStopped);
}

void EnterHomeBehaviour::HandleOnFollowStarted(ElementBehaviourManager& followedElement) {
    Listen(followedElement.OnTargetInteracted, &EnterHomeBehaviour::HandleOnTargetInteracted);
}

void EnterHomeBehaviour::HandleOnFollowStopped(ElementBehaviourManager& followedElement) {
    followedElement.OnTargetInteracted.Remove(*this);
}

void EnterHomeBehaviour::HandleOnTargetInteracted(ElementBehaviourManager& home) {
    if (!home.Model().Is<IShelter>() || Use<EnterHomeController>().IsHomeOccupied(home)) return;
    requestTarget = home;
    Request();
}

void EnterHomeBehaviour::StartBehaviour() {
    target = requestTarget;
    if (!target) return Completed(Interrupted);
    const auto occupancy = enterHomeOccupancy = Make<EnterHomeOccupancy>();
    occupancy->Occupant = Element();
    occupancy->Home = target;
    occupancy->OnComplete = Then(&EnterHomeBehaviour::HomeEntered);
    occupancy->OnCancel = Then(&EnterHomeBehaviour::OnEnteringCancelled);
    Use<EnterHomeController>().Execute(occupancy);
}

void EnterHomeBehaviour::OnBehaviourStopped() {
    target = requestTarget = nullptr;
    if (const auto occupancy = std::exchange(enterHomeOccupancy, nullptr))
        Use<EnterHomeController>().Abandon(*occupancy);
}

// ---- coming along ----

void StalkingBehaviour::OnCreated() {
    Listen(node->Get<VisibilityTracker>()->OnBecameInvisibleAction, &StalkingBehaviour::RequestStalking);
}

Routine StalkingBehaviour::LookInNextFrame() {
    co_await NextFrame();
    if (!IsInSight(Element())) RequestStalking();
}

void StalkingBehaviour::RequestStalking() {
    if (!Use<ElementMapperController>().MainCharacterElement()) return Log().Error("Main character is not set");
    Request();
}

void StalkingBehaviour::StartBehaviour() {
    const Ref<ElementBehaviourManager> character = Use<ElementMapperController>().MainCharacterElement();
    if (!Model() || !character) return Completed(Interrupted);
    Model()->FollowTarget = *character->node;
    Use<FollowActionController>().Execute({.Agent = Element(), .SpeedMultiplier = Model()->FollowSpeedMultiplier},
                                          Then(&StalkingBehaviour::HasComeAlong));
}

void StalkingBehaviour::HasComeAlong() {
    Completed(Succeeded);
    if (!ComeIntoSight(Element())) LeaveSignsReadable(Element());
}

void StalkingBehaviour::OnBehaviourStopped() { Use<FollowActionController>().Cancel(Element()); }

}  // namespace Kelmo::Junior
