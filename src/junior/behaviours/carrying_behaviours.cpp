/*
 * Lets elements hold, wear and fetch others; in all three cases HoldActionController does the
 * holding. Grabbing and wearing begin with an interaction event, whose handler checks the other's
 * model, stores it and makes a request. Fetching begins with TryFindFetcher, which chooses one
 * fetcher for a thrown element. From there each step names the next as its callback: run there,
 * take it, follow the thrower, let go. OnBehaviourStopped clears up after that chain, wherever it
 * ended.
 */
#include "junior/behaviours/carrying_behaviours.h"
#include "engine/objects/unicode.h"
#include "engine/sound/audio_clips.h"
#include "junior/actions/follow_action_controller.h"
#include "junior/actions/hold_action_controller.h"
#include "junior/actions/move_action_controller.h"
#include "junior/audio/audio_controller.h"
#include "junior/elements/element_mapper_controller.h"
#include "junior/elements/taps.h"

namespace Kelmo::Junior {

DESCRIBE(GrabBehaviour, extends<ElementBehaviour>(), json<&T::holdTransform, &T::fallbackGrabAudio>())
DESCRIBE(WearBehaviour, extends<ElementBehaviour>(), json<&T::wearAudioClips>())
DESCRIBE(FetchBehaviour, extends<ElementBehaviour>(), json<&T::holdTransform>())

// ---- grabbing ----

void GrabBehaviour::OnCreated() {
    // Looked up once and dereferenced unchecked later, so holdTransform must name a point that
    // exists.
    hand = Element().Look().Point(holdTransform);
    Listen(Element().OnTargetInteracted, &GrabBehaviour::HandleTargetInteraction);
    Listen(Element().OnInteractedWith, &GrabBehaviour::HandleTargetInteraction);
}

// Asks the hand, since another may have taken it from there.
Ref<ElementBehaviourManager> GrabBehaviour::Target() const { return HoldActionController::HeldAt(*hand); }

void GrabBehaviour::HandleTargetInteraction(ElementBehaviourManager& newTarget) {
    // Anything that cannot be grabbed leaves both the hand and the stored target as they are.
    if (!newTarget.Model().Is<IGrabbable>()) return;
    interactionTarget = newTarget;
    Request();
}

void GrabBehaviour::StartBehaviour() {
    // The target may have gone between the request and the start.
    if (!interactionTarget) return Completed(Interrupted);
    // Empties the hand first. This also removes the old tap handler, so that the one pushed below
    // does not pile up on it.
    DropCurrentTarget();
    Grab(*interactionTarget);
    Element().Taps().PushTapHandler<&GrabBehaviour::DropCurrentTargetOnTap>(*this);
}

void GrabBehaviour::Grab(ElementBehaviourManager& target) {
    std::string sound = target.Model().As<IGrabbable>()->GrabSound;
    if (sound.empty()) {
        Log().Info("No grabbable or grabsound on target {0} in grabbehaviour falling back to default audio clip.",
                   target.ToString());
        sound = fallbackGrabAudio;
    }
    // Success ends the behaviour but not the hold: the tap handler stays, and Target still answers
    // from the hand.
    Use<HoldActionController>().Execute({.Holder = Element(),
                                         .Target = target,
                                         .AudioClip = sound,
                                         .TargetTransform = hand,
                                         .OnComplete = ThenSucceed()});
}

// What it held may have been eaten or merged meanwhile: then the tap does what it does with an empty hand.
void GrabBehaviour::DropCurrentTargetOnTap() {
    // Asked before the drop, after which the hand would be empty in either case.
    const bool isHandEmpty = !Target();
    Completed(Interrupted);
    DropCurrentTarget();
    // DropCurrentTarget has removed this handler by now, so the repeated tap goes on to what lies
    // beneath and does not come back here.
    if (isHandEmpty) Element().Taps().Tap();
}

void GrabBehaviour::DropCurrentTarget() {
    Element().Taps().RemoveTapHandler<&GrabBehaviour::DropCurrentTargetOnTap>(*this);
    Use<HoldActionController>().Cancel(Element(), *hand);
}

void GrabBehaviour::ForceClear(const ElementBehaviourManager& target) {
    // Compares identity: a call about something this hand does not hold changes nothing.
    if (Target().Get() != &target) return;
    // Without this, the next tap would still land in the handler for a full hand.
    Element().Taps().RemoveTapHandler<&GrabBehaviour::DropCurrentTargetOnTap>(*this);
    Use<HoldActionController>().ForceClear(Element());
}

// ---- wearing ----

void WearBehaviour::OnCreated() {
    for (const std::string& name : wearAudioClips) sounds->clips.push_back(node->stage.Shared<AudioClips>().Find(name));
    Listen(Element().OnTargetInteracted, &WearBehaviour::HandleTargetInteraction);
    Listen(Element().OnInteractedWith, &WearBehaviour::HandleTargetInteraction);
    const IElementWearer* const wearer = Element().Model().As<IElementWearer>();
    // Without a wearer model wearTargets stays empty, and each attempt to put something on ends as
    // interrupted in StartBehaviour.
    wearer ? RegisterWearTargets(*wearer) : Log().Error("model is not a WearableModel");
}

void WearBehaviour::RegisterWearTargets(const IElementWearer& wearer) {
    // Lower case on both sides makes the match ignore case: a position "Head" is looked up and
    // stored as "head", and a wearable asking for "HEAD" finds it. Positions without a point are
    // left out.
    for (const std::string& name : wearer.WearPositions)
        if (const Ref<Node> point = Element().Look().Point(ToLower(name))) wearTargets[ToLower(name)] = point;
}

void WearBehaviour::HandleTargetInteraction(ElementBehaviourManager& interactedElement) {
    if (!interactedElement.Model().Is<IWearable>()) return;
    interactionTarget = interactedElement;
    Request();
}

void WearBehaviour::StartBehaviour() {
    const IWearable& wearable = *interactionTarget->Model().As<IWearable>();
    const auto point = wearTargets.find(ToLower(wearable.WearablePosition));
    // Checked before the sound is played, so that something with no place to go makes none.
    if (point == wearTargets.end()) {
        Log().Error("could not find wear target for {0}", wearable.WearablePosition);
        return Completed(Interrupted);
    }
    Use<AudioController>().PlaySFX(this, sounds->GetNextClip());
    // No AudioClip is passed, since the sound was started just above.
    Use<HoldActionController>().Execute({.Holder = Element(),
                                         .Target = interactionTarget,
                                         .TargetTransform = point->second,
                                         .OnComplete = ThenSucceed(),
                                         .AlternativeSprite = wearable.AlternativeSprite});
}

// ---- fetching ----

bool FetchActionController::TryFindFetcher(ElementBehaviourManager& thrown, ElementBehaviourManager& thrower) {
    Ref<FetchBehaviour> nearest;
    // Infinity lets the first fetcher within its own range win until a nearer one turns up.
    float least = INFINITY;
    for (const auto& fetcher :
         Use<ElementMapperController>().GetActiveBehavioursOfType<FetchBehaviour>(EBehaviourId::Fetch)) {
        const IFetchModel* const model = fetcher->Element().Model().As<IFetchModel>();
        if (!model) Log().Error("Fetcher doesn't implement IFetchModel: {0}", fetcher->node->name);
        const float distance = (fetcher->Element().Position() - thrown.Position()).Length();
        // Each fetcher brings its own range. Say A is 4 away with range 5, B 3 away with range 2,
        // and C 6 away with range 10: A is taken, B is out of range, C is farther than A. At equal
        // distance the earlier one stays.
        if (!model || distance > model->FetchDistanceRange || distance >= least) continue;
        least = distance;
        nearest = fetcher;
    }
    if (nearest) nearest->RequestFetch(thrown, thrower);
    return nearest != nullptr;
}

Ref<Node> FetchBehaviour::Mouth() const { return Element().Look().Point(holdTransform); }

void FetchBehaviour::RequestFetch(ElementBehaviourManager& thrownTarget, ElementBehaviourManager& thrower) {
    // Both checks are needed: a target is set while the request still waits to start, and a
    // running fetch may have lost its target because that is gone.
    if (currentFetchTarget || Element().CurrentBehaviour().Get() == this) return;
    currentFetchTarget = thrownTarget;
    currentThrower = thrower;
    Request();
}

void FetchBehaviour::StartBehaviour() {
    if (!Model() || !currentFetchTarget) return Completed(Interrupted);
    Use<MoveActionController>().Execute({.Agent = Element(),
                                         .TargetPosition = currentFetchTarget->Position(),
                                         .SpeedMultiplier = Model()->FetchSpeedMultiplier},
                                        Then(&FetchBehaviour::GrabFetchTarget));
}

void FetchBehaviour::GrabFetchTarget() {
    // The run took time, so the target is checked anew: it may be gone altogether.
    if (!currentFetchTarget || currentFetchTarget->IsAttached()) return Completed(Interrupted);  // somebody was faster
    Use<HoldActionController>().Execute({.Holder = Element(),
                                         .Target = currentFetchTarget,
                                         .TargetTransform = Mouth(),
                                         .OnComplete = Then(&FetchBehaviour::WalkToThrower)});
}

void FetchBehaviour::WalkToThrower() {
    IFollowModel* const follower = Element().Model().As<IFollowModel>();
    if (!follower) Log().Error("FetchBehaviour model does not implement IFollowModel ");
    if (!follower || !currentThrower) return Completed(Interrupted);
    // The follow request has no field for whom to follow, so the thrower has to be in the model
    // before Execute.
    follower->FollowTarget = *currentThrower->node;
    Use<FollowActionController>().Execute({.Agent = Element(), .SpeedMultiplier = Model()->FetchSpeedMultiplier},
                                          Then(&FetchBehaviour::DropFetchedTarget));
}

void FetchBehaviour::DropFetchedTarget() {
    Log().Info("Succesfully fetched target");
    // Kept aside because OnBehaviourStopped clears currentThrower when the behaviour completes.
    const Ref<ElementBehaviourManager> thrower = currentThrower;
    // Letting go happens in OnBehaviourStopped, through the cancelled hold. The emotions are asked
    // for afterwards, when fetching no longer occupies the creature.
    Completed(Succeeded);
    Element().AskToShow(happyEmotionRequest);
    // A thrower that has gone meanwhile is passed over silently; only one that refuses is logged.
    if (thrower && !thrower->AskToShow(happyEmotionRequest)) Log().Error("No ShowEmotionBehaviour Found on thrower");
}

void FetchBehaviour::OnBehaviourStopped() {
    // Cancels all three actions without asking which step was reached, since an interruption can
    // come during any of them.
    Use<MoveActionController>().Cancel(Element());
    Use<FollowActionController>().Cancel(Element());
    Use<HoldActionController>().Cancel(Element(), *Mouth());
    // Also makes the fetcher available again, as RequestFetch turns down new throws while a target
    // is set.
    currentThrower = currentFetchTarget = nullptr;
}

}  // namespace Kelmo::Junior
