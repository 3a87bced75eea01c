// What takes the child out of the world when the main character comes to it: a door, a game, a film.
#pragma once

#include "junior/elements/element_behaviour_manager.h"

namespace Kelmo::Junior {

// A reflex to the visit of the main character, and of nobody else.
class VisitedBehaviour : public ElementBehaviour {
    DESCRIBED
public:
    explicit VisitedBehaviour(EBehaviourId id) : ElementBehaviour(id, EBehaviourType::Reflex) {}

protected:
    bool IsNewVisit(const ElementBehaviourManager& interactor) const;

private:
    bool HasToFinish() const override { return true; }
};

// Whirls the main character up and into the door, lets the voice finish, and fetches the world behind it. Once it has
// started, the load follows even if it is stopped.
class LoadWorldBehaviour : public VisitedBehaviour {
    DESCRIBED
public:
    LoadWorldBehaviour() : VisitedBehaviour(EBehaviourId::LoadWorld) {}

private:
    void OnCreated() override { Listen(Element().OnInteractedWith, &LoadWorldBehaviour::TriggerTargetInteracted); }
    void OnDisabled() override;
    void TriggerTargetInteracted(ElementBehaviourManager& interactor);
    void StartBehaviour() override;
    Routine CheckLoadWorld();
    void AnimateVisitor();
    void LoadWorld();
    void OnBehaviourStopped() override;

    std::string goThroughPortalAudioClip;
    Ref<ElementBehaviourManager> visitor;
    Ref<RoutineJob> pendingLoad;
    Ref<Sequence> sequence;
};

// Hands over to a learning game, and creates its reward afterwards, whether the game was finished or left.
class PlayGameBehaviour : public VisitedBehaviour {
    DESCRIBED
public:
    PlayGameBehaviour() : VisitedBehaviour(EBehaviourId::PlayGame) {}

private:
    void OnCreated() override { Listen(Element().OnInteractedWith, &PlayGameBehaviour::RequestGame); }
    void RequestGame(ElementBehaviourManager& interactor);
    void StartBehaviour() override;
    void FadeCompleted();
    void CompleteBehaviour(bool success);
    void CreateReward() const;
    LearningExperienceSphereModel* Sphere() const { return Element().Model().As<LearningExperienceSphereModel>(); }

    bool hasGameBegun = false;
};

class PlayVideoBehaviour : public VisitedBehaviour {
    DESCRIBED
public:
    PlayVideoBehaviour() : VisitedBehaviour(EBehaviourId::PlayVideo) {}

private:
    void OnCreated() override { Listen(Element().OnInteractedWith, &PlayVideoBehaviour::RequestVideo); }
    void RequestVideo(ElementBehaviourManager& interactor);
    void StartBehaviour() override;
    void OnVideoClosed(bool watched);

    std::string inactiveVideoSprite;
};

}  // namespace Kelmo::Junior
