/*
 * Lets creatures ride on a ship. Each ship keeps two lists: its free seats, and the elements that
 * now follow somebody. An interaction with the ship goes through RequestBoardSpot and
 * StartBehaviour, which takes a seat out of the free list, to the passenger's
 * RequestBoardAndEmote. The passenger then animates itself onto the seat, and leaves it when the
 * seat is tapped or its behaviour is stopped. Seats come back through Vacate, which also turns the
 * ship's own collider on again, since that is off while somebody climbs in.
 */
#include "junior/behaviours/boarding.h"
#include "core/utilities/extensions.h"
#include "engine/objects/random.h"
#include "junior/actions/emotion_action_controller.h"
#include "junior/actions/follow_action_controller.h"
#include "junior/actions/move_action_controller.h"
#include "junior/elements/element_mapper_controller.h"

namespace Kelmo::Junior {

DESCRIBE(BoardingSpot, extends<Component>())
DESCRIBE(BoardingSpotBehaviour, extends<ElementBehaviour>(), json<&T::boardingSpotsAvailable>())
DESCRIBE(BoardAndShowEmotionBehaviour, extends<ElementBehaviour>())

// ---- a seat ----

void BoardingSpot::OnCreated() {
    spotCollider = node->Add<UprightCollider>();
    // One unit wide and 1.2 high, centred on the seat in x and reaching up from its origin.
    spotCollider->area = {{-0.5f, 0}, {0.5f, 1.2f}};
    spotCollider->SetEnabled(false);
}

// Searched for above the node and dereferenced unchecked, so a seat must stay below its ship.
BoardingSpotBehaviour& BoardingSpot::Ship() const { return *node->GetAbove<BoardingSpotBehaviour>(); }

void BoardingSpot::OccupySpot(ElementBehaviourManager& element) {
    elementInSpot = element;
    spotCollider->SetEnabled(true);
    // Ends the pause that the ship's StartBehaviour began: from here on the next creature can
    // board.
    Ship().SetColliders(true);
}

void BoardingSpot::OnPointerUp(Pointer& pointer) {
    // Letting go at the end of a drag is no tap, so the passenger stays seated.
    if (elementInSpot && !pointer.isDragging) ExitBoardingSpot();
}

void BoardingSpot::ExitBoardingSpot() {
    spotCollider->SetEnabled(false);
    const auto passenger = elementInSpot->node->Get<BoardAndShowEmotionBehaviour>();
    if (!passenger) return Log().Error("showEmotionBehaviour is null on boardingSpot {0}", node->name);
    // The passenger goes first, because it finds the ship through its seat. The seat is free again
    // as soon as the jump begins, not when it ends.
    passenger->ExitBoardingSpot();
    Vacate();
}

// Puts the seat back into the free list without looking whether it is there already, so call it
// once for each time a seat was taken. A creature stopped on its way has not called OccupySpot
// yet; then this is what turns the ship's collider on again.
void BoardingSpot::Vacate() {
    elementInSpot = nullptr;
    spotCollider->SetEnabled(false);
    Ship().SetColliders(true);
    Ship().LeaveBoardingSpot(*this);
}

// ---- the ship ----

// Whoever followed already when the ship was built counts, too.
void BoardingSpotBehaviour::OnCreated() {
    for (const std::string& name : boardingSpotsAvailable)
        freeSpots.push_back(Element().Look().Point(name)->Add<BoardingSpot>());

    ElementMapperController& elements = Use<ElementMapperController>();
    for (const Ref<ElementBehaviourManager>& element : elements.AllActiveElements())
        if (element->CurrentBehaviour()) HandleOnFollowStarted(*element->CurrentBehaviour());
    Listen(elements.OnBehaviourStarted, &BoardingSpotBehaviour::HandleOnFollowStarted);
    Listen(elements.OnBehaviourStopped, &BoardingSpotBehaviour::HandleOnFollowCompleted);
    Listen(Element().OnInteractedWith, &BoardingSpotBehaviour::RequestBoardSpot);
}

void BoardingSpotBehaviour::HandleOnFollowStarted(ElementBehaviour& behaviour) {
    if (behaviour.behaviour_id == EBehaviourId::Follow) followedElements.push_back(behaviour.Element());
}

void BoardingSpotBehaviour::HandleOnFollowCompleted(ElementBehaviour& behaviour) {
    if (behaviour.behaviour_id == EBehaviourId::Follow)
        std::erase(followedElements, Ref<ElementBehaviourManager>(behaviour.Element()));
}

bool BoardingSpotBehaviour::CanElementBoard(const ElementModel& model, const IHaveBoardingSpots& ship) {
    // An empty list of boardable elements lets nobody on board.
    return std::ranges::any_of(ship.BoardableElements, [&](EElementId id) { return model.IsRelatedToOrIs(id); });
}

void BoardingSpotBehaviour::RequestBoardSpot(ElementBehaviourManager&) {
    const IHaveBoardingSpots* const ship = Element().Model().As<IHaveBoardingSpots>();
    if (!ship) return Log().Error("IHaveBoardingSpots not found on element{0}", Element().ToString());
    // Elements that are gone leave null entries, and the last entry is dereferenced below.
    std::erase(followedElements, nullptr);
    if (followedElements.empty()) return;
    const ElementBehaviourManager& mostRecentFollow = *followedElements.back();
    // Only the latest follower is looked at: if it may not board, earlier ones are not tried.
    // BoardSpot relies on the check for the passenger's behaviour.
    if (CanElementBoard(mostRecentFollow.Model(), *ship) && mostRecentFollow.node->Get<BoardAndShowEmotionBehaviour>())
        StartBehaviour();
}

void BoardingSpotBehaviour::StartBehaviour() {
    const Ref<BoardingSpot> seat = GetEmptyBoardingSpot();
    if (!seat) return;
    SetColliders(false);
    // Taken from the list before the follow is stopped, since that stop can reach
    // HandleOnFollowCompleted, which erases the entry.
    currentBoarder = followedElements.back();
    Use<FollowActionController>().StopIfActive(*currentBoarder);
    BoardSpot(*seat);
}

Ref<BoardingSpot> BoardingSpotBehaviour::GetEmptyBoardingSpot() {
    if (freeSpots.empty()) return {};
    const Ref<BoardingSpot> seat = freeSpots[Random::Below(std::ssize(freeSpots))];
    // Reserves the seat at once, so that it cannot be drawn again before Vacate returns it.
    std::erase(freeSpots, seat);
    return seat;
}

void BoardingSpotBehaviour::BoardSpot(BoardingSpot& seat) {
    std::erase(followedElements, currentBoarder);
    Completed(Succeeded);
    currentBoarder->node->Get<BoardAndShowEmotionBehaviour>()->RequestBoardAndEmote(seat, Element().Position());
}

// ---- a passenger ----

void BoardAndShowEmotionBehaviour::RequestBoardAndEmote(BoardingSpot& seat, Vec3 ship) {
    // Stored before the request, because StartBehaviour takes no arguments and reads them from
    // here.
    takenBoardingSpot = seat;
    shipPosition = ship;
    Request();
}

void BoardAndShowEmotionBehaviour::StartBehaviour() {
    if (!takenBoardingSpot) return Completed(Interrupted);
    ElementBehaviourManager& passenger = Element();
    isAboard = true;
    // Input stays off for the whole ride; while the creature sits, the seat's collider takes the
    // tap for it.
    passenger.SetInputEnabled(false);
    boardingSequence = Animate(EndsWhen::SwitchedOff)
                           .Append(passenger.MoveTo(shipPosition + way::up, 1, ease::InSine))
                           .Join(passenger.ScaleTo(0, 1, ease::InQuad))
                           .Call([this] {
                               // This happens at scale 0, so the change of place is not seen. The
                               // local values are reset after attaching because they count from
                               // the new parent.
                               Element().AttachTo(*takenBoardingSpot->node);
                               node->SetLocalPosition({});
                               node->rotation = {};
                           })
                           .Append(passenger.ScaleTo(1, 1, ease::InQuad))
                           .WhenDone([this] { SitDown(); });
}

void BoardAndShowEmotionBehaviour::SitDown() {
    takenBoardingSpot->OccupySpot(Element());
    const IEmotionResponder* const responder = Element().Model().As<IEmotionResponder>();
    // Without a happy emotion the creature just sits there, but the seat is already occupied and
    // can be tapped.
    if (const Emotion* const happy = responder ? responder->Find(EEmotionType::Happy) : nullptr)
        Use<EmotionActionController>().Execute(
            {.Agent = Element(), .AnimationClip = happy->AnimationClip, .Loop = true}, nullptr);
}

// The ship may have been dragged elsewhere meanwhile.
void BoardAndShowEmotionBehaviour::ExitBoardingSpot() {
    ElementBehaviourManager& passenger = Element();
    // Emptying takenBoardingSpot tells OnBehaviourStopped that the seat is being given back
    // already; otherwise it would enter the free list twice.
    shipPosition = std::exchange(takenBoardingSpot, nullptr)->node->GetAbove<ElementBehaviourManager>()->Position();
    const Vec3 ashore = Use<MoveActionController>().LastPointOnGround(shipPosition, shipPosition + way::back);
    // Once detached, the creature no longer moves along if the ship is dragged during the jump.
    passenger.Detach();
    SafeKill(boardingSequence);
    boardingSequence = Animate(EndsWhen::SwitchedOff)
                           .Append(passenger.ScaleTo(0, 1, ease::InQuad))
                           .Join(passenger.MoveTo(shipPosition + way::up * 2, 1, ease::InSine))
                           .Append(passenger.MoveTo(ashore, 1, ease::InSine))
                           .Join(passenger.ScaleTo(1, 1, ease::InQuad))
                           .WhenDone([this] {
                               // Cleared before Completed, so that OnBehaviourStopped does not
                               // move a creature that has landed by itself.
                               isAboard = false;
                               Element().SetInputEnabled(true);
                               Completed(Succeeded);
                           });
}

// One that is called away, by music or a ball, leaves its seat and is on its feet at once.
void BoardAndShowEmotionBehaviour::OnBehaviourStopped() {
    // Stands before the check of isAboard, since the looping animation must also end after an
    // ordinary exit.
    Use<EmotionActionController>().Cancel(Element());
    if (!std::exchange(isAboard, false)) return;
    SafeKill(boardingSequence);
    // Null if the creature was already jumping off.
    if (const Ref<BoardingSpot> seat = std::exchange(takenBoardingSpot, nullptr)) seat->Vacate();
    Element().Detach();
    // With the ship at z 6 and the creature at x 4.5, this asks for the ground towards (4.5, 0,
    // 5).
    const Vec3 inFront{Element().Position().x, 0, shipPosition.z - 1};
    Element().SetPosition(Use<MoveActionController>().LastPointOnGround(shipPosition, inFront));
    // The killed sequence may have left it at any size between 0 and 1.
    node->scale = {1, 1, 1};
    Element().SetInputEnabled(true);
}

}  // namespace Kelmo::Junior
