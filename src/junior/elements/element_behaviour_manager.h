// An element of a world, and the first component of its node. It does one thing at a time: a behaviour that asks starts
// at once when it outranks the running one, and that one need not finish; else a goal waits for its turn, and anything
// else is dropped. With nothing to do, the idle behaviours take turns.
#pragma once

#include "junior/elements/element_behaviour.h"
#include "junior/looks/element_animator.h"

#include <deque>

namespace Kelmo::Junior {

class ElementTapHandler;

// A component that the main character can be sent to.
struct IInteractableTarget {
    virtual void TriggerInteractedWith(ElementBehaviourManager& interactor) = 0;
};

class ElementBehaviourManager : public JuniorComponent, public IInteractableTarget {
    DESCRIBED
public:
    explicit ElementBehaviourManager(Ref<ElementModel> ownModel) : elementModel(std::move(ownModel)) {}

    ElementModel& Model() const { return *elementModel; }
    ElementLook& Look() const { return *look; }
    const Ref<ElementAnimator>& Animator() const { return animator; }  // null where nothing moves
    std::string ToString() const { return elementModel->ToString(); }

    // ---- behaviours ----

    const std::vector<Ref<ElementBehaviour>>& Behaviours() const { return behaviours; }
    Ref<ElementBehaviour> GetBehaviourById(EBehaviourId) const;  // the first; null when it has none
    bool TryGetBehaviourById(EBehaviourId, Ref<ElementBehaviour>& behaviour) const;
    const Ref<ElementBehaviour>& CurrentBehaviour() const { return currentBehaviour; }
    void StopCurrentBehaviour();     // which stays the current one
    bool AskToShow(EmotionRequest);  // false when it has no behaviour for that

    Event<ElementBehaviour&> OnBehaviourStarted;
    Event<ElementBehaviour&> OnAnyBehaviourCompleted;  // but not an idle one, nor one that was interrupted

    // ---- others ----

    void InteractWith(IInteractableTarget&);  // tells the target, and then this one
    void TriggerInteractedWith(ElementBehaviourManager& interactor) override { OnInteractedWith(interactor); }
    void ReceiveInteraction(ElementBehaviourManager& target) { OnTargetInteracted(target); }

    Event<ElementBehaviourManager&> OnInteractedWith;    // that one has come to this one
    Event<ElementBehaviourManager&> OnTargetInteracted;  // this one has come to that one

    void SetInputEnabled(bool);  // taps and drags
    void DisableElementInteractivity();
    void EnableElementInteractivity();

    // ---- its body ----

    Vec3 Position() const { return node->StagePosition(); }  // of its feet
    void SetPosition(Vec3 place) { node->SetStagePosition(place); }
    void FaceTowards(Vec3 place);
    Tween MoveTo(Vec3 place, float seconds, Ease = ease::OutQuad) const;
    Tween ScaleTo(float scale, float seconds, Ease = ease::OutQuad) const;
    Sequence& AnimateBody(EndsWhen = EndsWhen::Destroyed);
    void StopBodyTweens();  // all of these

    // Both keep its place, turn and size as they are seen.
    void AttachTo(Node& point);
    void Detach();
    bool IsAttached() const { return node->Parent() != node->WorldNode(); }

    ElementTapHandler& Taps() const;  // throws where it has none
    void PlaySound(const std::string& name) const;

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnUpdate(float) override;
    void OnDisabled() override;
    void OnDestroyed() override;
    std::string InWords() const override;

    bool CanInterrupt(const ElementBehaviour& next) const;
    void HandleRequest(ElementBehaviour&);
    void HandleCompletion(ElementBehaviour&, EBehaviourCompletedEvent);
    void StartNewBehaviour(ElementBehaviour&);
    void TryStartNextBehaviour();

    const Ref<ElementModel> elementModel;
    Ref<ElementLook> look;
    Ref<ElementAnimator> animator;
    std::vector<Ref<ElementBehaviour>> behaviours;
    std::deque<Ref<ElementBehaviour>> goalPool, idlePool;
    Ref<ElementBehaviour> currentBehaviour;
};

}  // namespace Kelmo::Junior
