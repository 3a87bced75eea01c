/*
 * Follows a target with a routine that measures the distance anew in every frame. Execute ends the
 * agent's earlier follow, starts the routine and records it with the hearts. Follow chooses
 * between a step, a rest and the end, and StopIfActive clears the record, whether it is called
 * from outside or by the routine itself.
 */
#include "junior/actions/follow_action_controller.h"

namespace Kelmo::Junior {

void FollowActionController::Execute(const MoveEvent& follow, OnComplete onComplete) {
    ElementBehaviourManager& agent = *follow.Agent;
    const IFollowModel* const model = agent.Model().As<IFollowModel>();
    if (!model || !model->FollowTarget) {
        CallBack(onComplete);
        return Log().Error("FollowActionController: Model does not implement IFollowModel or FollowTarget is null.");
    }
    StopIfActive(agent);
    const Ref<RoutineJob> routine = Start(Follow(follow, std::move(onComplete)));

    const Ref<ParticleEffect> hearts = ParticleEffect::ShowAt(*agent.node, "junior_hearts", way::up);
    if (model->FollowAudioClip.empty()) Log().Warning("model {0} has no follow audio clip.", agent.Model().ToString());
    agent.PlaySound(model->FollowAudioClip);
    // A follow that is near enough at the start is over already, and only one with a routine left
    // to stop is recorded.
    if (routine) activeFollows.Put(agent, {routine, hearts});
}

static void StandBy(const ElementBehaviourManager& agent) {
    const IIdleStandingModel* const model = agent.Model().As<IIdleStandingModel>();
    if (!model) return;
    SetAnimatorSpeed(agent, 1);
    CrossFade(agent, model->IdleStandingAnimationClip);
}

Routine FollowActionController::Follow(MoveEvent follow, OnComplete onComplete) {
    constexpr double restsAfter = 0.1;  // one that is faster than its target would else stop at every other frame
    // The model belongs to the agent, so it is used only after the loop has found the agent alive
    // in that frame.
    const IFollowModel& model = *follow.Agent->Model().As<IFollowModel>();
    // The infinite past makes a rest due at once: a looping agent that starts near its target
    // stands by in the first frame.
    for (double lastStep = -INFINITY; follow.Agent; co_await NextFrame()) {
        if (!model.FollowTarget) {
            Log().Error("FollowActionController: FollowTarget is null.");
            break;
        }
        const Vec3 target = OnTheGround(model.FollowTarget->StagePosition());  // or a hop would leave it in the air
        if ((target - follow.Agent->Position()).Length() > model.FollowDistance) {
            Step(follow, model, target);
            lastStep = stage.clock.game;
        } else if (!follow.Loop) {
            break;
        } else if (stage.clock.game - lastStep > restsAfter) {
            // After a last step at 5.0 seconds, this is reached in the first frame later than 5.1,
            // if the target is still near.
            StandBy(*follow.Agent);
        }
    }
    if (!follow.Agent) co_return;
    StopIfActive(*follow.Agent);  // first, as whoever is called may let it follow anew
    CallBack(onComplete);
}

void FollowActionController::Step(const MoveEvent& follow, const IFollowModel& model, Vec3 target) const {
    ElementBehaviourManager& agent = *follow.Agent;
    SetAnimatorSpeed(agent, SpeedOf(follow));
    CrossFade(agent, model.MoveAnimationClip);
    agent.FaceTowards(target);
    // The way covered in this frame: a speed of 2, a multiplier of 1 and 0.02 seconds make 0.04.
    const float length = model.MovementSpeed * SpeedOf(follow) * stage.clock.seconds;
    agent.SetPosition(agent.Position() + (target - agent.Position()).Normalized() * length);
}

void FollowActionController::StopIfActive(const ElementBehaviourManager& agent) {
    // An agent without a record yields an empty one, and both tests below fail, so a needless call
    // does no harm.
    const auto [routine, hearts] = activeFollows.Take(agent);
    if (routine) routine->Stop();
    if (hearts) hearts->node->Destroy();
}

}  // namespace Kelmo::Junior
