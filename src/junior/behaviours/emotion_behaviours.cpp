#include "junior/behaviours/emotion_behaviours.h"
#include "junior/actions/emotion_action_controller.h"
#include "junior/elements/taps.h"

namespace Kelmo::Junior {

DESCRIBE(ShowEmotionBehaviour, extends<ElementBehaviour>())
DESCRIBE(CallForAttentionBehaviour, extends<ElementBehaviour>(), json<&T::animationClip>())

void ShowEmotionBehaviour::OnEnabled() {
    if (Element().Model().IsRelatedToOrIs(EElementId::MainCharacter))
        Element().Taps().PushTapHandler<&ShowEmotionBehaviour::RequestShowEmotionHappy>(*this);
}

void ShowEmotionBehaviour::OnDisabled() {
    Element().Taps().RemoveTapHandler<&ShowEmotionBehaviour::RequestShowEmotionHappy>(*this);
}

void ShowEmotionBehaviour::RequestShowEmotion(EmotionRequest request) {
    requestedEmotionRequest = request;
    Request();
}

void ShowEmotionBehaviour::StartBehaviour() {
    const EmotionRequest request = requestedEmotionRequest;
    const IEmotionResponder* const responder = Element().Model().As<IEmotionResponder>();
    if (!responder) {
        Completed(Interrupted);
        return Log().Error("model is not IEmotionResponder");
    }
    const Emotion* const emotion = responder->Find(request.Emotion);
    if (!emotion || emotion->AnimationClip.empty()) {
        Log().Error("No animation found for emotion {0}", request.Emotion);
        return Completed(Interrupted);
    }
    if (emotion->AudioClip.empty()) Log().Error("Emotion AudioClip not available");
    Element().PlaySound(emotion->AudioClip);
    Use<EmotionActionController>().Execute(
        {.Agent = Element(), .AnimationClip = emotion->AnimationClip, .Loop = request.Loop}, ThenSucceed());
}

void ShowEmotionBehaviour::OnBehaviourStopped() { Use<EmotionActionController>().Cancel(Element()); }

// ---- calling ----

void CallForAttentionBehaviour::RequestCallForAttention() {
    if (Element().Look().IsVisible()) Request();
}

void CallForAttentionBehaviour::StartBehaviour() {
    Element().Taps().PushTapHandler<&CallForAttentionBehaviour::CompleteBehaviour>(*this);
    Use<EmotionActionController>().Execute({.Agent = Element(), .AnimationClip = animationClip, .Loop = true}, nullptr);
}

void CallForAttentionBehaviour::OnBehaviourStopped() {
    Element().Taps().RemoveTapHandler<&CallForAttentionBehaviour::CompleteBehaviour>(*this);
    Use<EmotionActionController>().Cancel(Element());
}

}  // namespace Kelmo::Junior
