// When the main character comes to a ship, the creature that has followed it last climbs on a free seat. It sits there,
// happy, until the child taps it.
#pragma once

#include "engine/scene/pointer.h"
#include "junior/colliders/colliders.h"
#include "junior/elements/element_behaviour.h"

namespace Kelmo::Junior {

class BoardingSpotBehaviour;

// A seat. It takes touches only while it is taken.
class BoardingSpot : public Component, public PressHandler {
    DESCRIBED
public:
    void OccupySpot(ElementBehaviourManager& element);
    void ExitBoardingSpot();
    void Vacate();  // free again, whoever sat there or was on the way

private:
    void OnCreated() override;
    void OnPointerUp(Pointer&) override;
    BoardingSpotBehaviour& Ship() const;

    Ref<UprightCollider> spotCollider;
    Ref<ElementBehaviourManager> elementInSpot;
};

// The ship's side. It is never the ship's current behaviour, but tells of its completion like any other.
class BoardingSpotBehaviour : public ElementBehaviour, public ITargetedBehaviour {
    DESCRIBED
public:
    BoardingSpotBehaviour() : ElementBehaviour(EBehaviourId::BoardingSpot, EBehaviourType::Reflex) {}

    static bool CanElementBoard(const ElementModel&, const IHaveBoardingSpots&);
    void LeaveBoardingSpot(BoardingSpot& seat) { freeSpots.push_back(seat); }
    void SetColliders(bool enabled) { node->Get<UprightCollider>()->SetEnabled(enabled); }
    Ref<ElementBehaviourManager> Target() const override { return currentBoarder; }

private:
    void OnCreated() override;
    void HandleOnFollowStarted(ElementBehaviour&);
    void HandleOnFollowCompleted(ElementBehaviour&);  // or interrupted
    void RequestBoardSpot(ElementBehaviourManager& interactor);
    void StartBehaviour() override;
    Ref<BoardingSpot> GetEmptyBoardingSpot();
    void BoardSpot(BoardingSpot&);
    void OnBehaviourStopped() override { currentBoarder = nullptr; }

    std::vector<std::string> boardingSpotsAvailable;  // the names of its points
    std::vector<Ref<BoardingSpot>> freeSpots;
    std::vector<Ref<ElementBehaviourManager>> followedElements;  // who follows, in the order in which they began
    Ref<ElementBehaviourManager> currentBoarder;
};

// The passenger's side. It runs until the creature has jumped off again.
class BoardAndShowEmotionBehaviour : public ElementBehaviour {
    DESCRIBED
public:
    BoardAndShowEmotionBehaviour() : ElementBehaviour(EBehaviourId::BoardAndShowEmotion, EBehaviourType::Goal, 1) {}

    void RequestBoardAndEmote(BoardingSpot&, Vec3 shipPosition);
    void ExitBoardingSpot();

private:
    void StartBehaviour() override;
    void SitDown();
    void OnBehaviourStopped() override;

    Ref<BoardingSpot> takenBoardingSpot;
    Ref<Sequence> boardingSequence;
    Vec3 shipPosition;
    bool isAboard = false;  // or on its way there, or back
};

}  // namespace Kelmo::Junior
