// An element shows how it feels.
#pragma once

#include "junior/elements/element_behaviour.h"

namespace Kelmo::Junior {

// A clip with its sound, when another behaviour asks for it. The main character is happy whenever it is tapped.
class ShowEmotionBehaviour : public ElementBehaviour, public IShowEmotion {
    DESCRIBED
public:
    ShowEmotionBehaviour() : ElementBehaviour(EBehaviourId::ShowEmotions, EBehaviourType::Reflex, 1) {}

private:
    void OnCreated() override { Listen(OnShowEmotionRequest, &ShowEmotionBehaviour::RequestShowEmotion); }
    void OnEnabled() override;
    void OnDisabled() override;
    void RequestShowEmotion(EmotionRequest);
    void RequestShowEmotionHappy() { RequestShowEmotion(happyEmotionRequest); }
    void StartBehaviour() override;
    void OnBehaviourStopped() override;

    EmotionRequest requestedEmotionRequest;
};

// Plays its clip again and again, until it is tapped.
class CallForAttentionBehaviour : public ElementBehaviour {
    DESCRIBED
public:
    CallForAttentionBehaviour() : ElementBehaviour(EBehaviourId::CallForAttention, EBehaviourType::Reflex, 1) {}

    Event<> OnCallForAttentionRequest;  // for others to raise; one that is out of sight does not hear it

private:
    void OnCreated() override {
        Listen(OnCallForAttentionRequest, &CallForAttentionBehaviour::RequestCallForAttention);
    }
    void RequestCallForAttention();
    void StartBehaviour() override;
    void OnBehaviourStopped() override;

    std::string animationClip;
};

}  // namespace Kelmo::Junior
