/*
 * Enters a clip and, unless it loops, starts a routine that waits, goes back to idle and calls
 * back. The table holds that routine by agent, so that Cancel or the next emotion can stop the
 * wait.
 */
#include "junior/actions/emotion_action_controller.h"

namespace Kelmo::Junior {

void EmotionActionController::Execute(const ActionEvent& emotion, OnComplete onComplete) {
    ElementBehaviourManager& agent = *emotion.Agent;
    SetAnimatorSpeed(agent, SpeedOf(emotion));
    if (!agent.Model().Is<IEmotionResponder>()) {
        Log().Error("Emotion execution failed: model doesn't implement IEmotionResponder");
        return CallBack(onComplete);
    }
    // Both refusals come before Cancel, so a wait that is already running goes on.
    if (!agent.Animator() || emotion.AnimationClip.empty()) {
        Log().Error("Emotion execution failed: Animator or AnimationClip is null");
        return CallBack(onComplete);
    }
    Cancel(agent);
    agent.Animator()->CrossFade(emotion.AnimationClip, crossFadeSeconds, emotion.Loop);
    if (emotion.Loop) return;
    // Idle is entered one cross fade before the clip ends: a clip of 1.5 seconds is waited on for
    // 1.3.
    const float seconds = agent.Animator()->LengthOf(emotion.AnimationClip) - crossFadeSeconds;
    activeEmotions.Put(agent, Start(ReturnToIdle(agent, seconds, std::move(onComplete))));
}

Routine EmotionActionController::ReturnToIdle(Ref<ElementBehaviourManager> agent, float seconds,
                                              OnComplete onComplete) {
    co_await Seconds(seconds);
    // The agent may have been destroyed during the wait.
    if (!agent) co_return;
    CrossFade(*agent, ElementAnimator::idle);
    CallBack(onComplete);
}

void EmotionActionController::Cancel(const ElementBehaviourManager& agent) {
    if (const Ref<RoutineJob> wait = activeEmotions.Take(agent)) wait->Stop();
}

}  // namespace Kelmo::Junior
