// What draws a crowd, and the crowd: music makes everybody come and dance, an attractor makes them come and cheer.
#pragma once

#include "junior/elements/element_behaviour.h"
#include "junior/looks/particle_effect.h"

namespace Kelmo::Junior {

// Plays in place of the world's music, from a visit to the next tap.
class PlayMusicBehaviour : public ElementBehaviour {
    DESCRIBED
public:
    PlayMusicBehaviour() : ElementBehaviour(EBehaviourId::PlayMusic, EBehaviourType::Goal) {}

    bool IsPlaying() const { return isPlaying; }

private:
    void OnCreated() override;
    void OnDisabled() override { OnBehaviourStopped(); }
    void RequestBehaviour(ElementBehaviourManager&) { Request(); }
    void StartBehaviour() override;
    void OnBehaviourStopped() override;
    void FallSilent();
    void StartSquish();
    void StopSquish();

    bool isPlaying = false;
    Ref<Sequence> playSequence;
    Ref<ParticleEffect> notes;
};

// Attracts from one visit of the main character to the next, or for good.
class AttractBehaviour : public ElementBehaviour {
    DESCRIBED
public:
    AttractBehaviour() : ElementBehaviour(EBehaviourId::Attract, EBehaviourType::Goal) {}

    bool IsAttracting = false;  // also while something else has interrupted it
    Event<> OnStartAttracting, OnStopAttracting;

private:
    void OnCreated() override;
    void OnEnabled() override { IsAttracting = false; }
    void OnDisabled() override { Completed(UserCancelled); }
    void RequestAttract(ElementBehaviourManager& interactor);
    void StartBehaviour() override;
    void StartAttracting();
    void StopAttracting();

    std::string state;  // of its picture meanwhile
    double startedAt = 0;
};

// Walks up to another element and performs there, until that ends it or something more urgent comes.
class PerformingBehaviour : public ElementBehaviour, public ITargetedBehaviour {
    DESCRIBED
public:
    explicit PerformingBehaviour(EBehaviourId id) : ElementBehaviour(id, EBehaviourType::Goal, 2) {}

    Ref<ElementBehaviourManager> Target() const override { return interactionTarget; }

    // For what the child asks of a performer: it would wait for the end of the music.
    static void EndFor(const ElementBehaviourManager& performer);

protected:
    void Invite(ElementBehaviourManager& target);
    void Dismiss();

private:
    virtual std::string ClipToPerform() const = 0;  // none after an error
    void StartBehaviour() override;
    void StartDancing();
    void OnBehaviourStopped() override;

    Ref<ElementBehaviourManager> requestTarget, interactionTarget;
};

class MoveToMusicAndDanceBehaviour : public PerformingBehaviour {
    DESCRIBED
public:
    MoveToMusicAndDanceBehaviour() : PerformingBehaviour(EBehaviourId::MoveToMusicAndDance) {}

    void RequestIdleDancing(ElementBehaviourManager& player) { Invite(player); }
    void StopIdleDancing() { Dismiss(); }

private:
    void OnEnabled() override;  // joins in
    std::string ClipToPerform() const override;
};

class MoveToAndPlayEmotionBehaviour : public PerformingBehaviour {
    DESCRIBED
public:
    MoveToAndPlayEmotionBehaviour() : PerformingBehaviour(EBehaviourId::MoveToAndPlayEmotion) {}

    void RequestMoveAndEmote(ElementBehaviourManager& attractor) { Invite(attractor); }
    void StopMoveAndEmote() { Dismiss(); }

private:
    void OnEnabled() override;  // joins in
    std::string ClipToPerform() const override;
};

}  // namespace Kelmo::Junior
