#include "battle/parts/animation_parts.h"

#include "engine/drawing/color_table.h"
#include "engine/objects/random.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo::App::Battle {

DESCRIBE(Beams)
DESCRIBE(RainbowSparks, property<&T::Grad1, &T::Grad2, &T::Grad3, &T::Grad4, &T::Grad5>())
DESCRIBE(SkeletonFlipper)
DESCRIBE(SkeletalAnimatorDefaulter)
DESCRIBE(AnimationLoopCounter, property<&T::AmountOfClips>())
DESCRIBE(Animation2Behaviour)
DESCRIBE(BallonhitOnEnter)
DESCRIBE(Binder)
DESCRIBE(LoopDodgeOnstateEnter)
DESCRIBE(CameraWarpTextCloneManager, property<&T::ParentSourceAnimatedMesh, &T::Distance, &T::thisCamera>())
DESCRIBE(ParentWarpTextCloneManager, property<&T::ParentSourceAnimatedMesh, &T::Distance>())

void Beams::OnEnabled() {
    node->rotation = {};
    Animate(EndsWhen::SwitchedOff).Append(To<&Node::rotation, &Vec3::z>(*node, -360, 16, ease::Linear)).Repeat();
}

void RainbowSparks::Paint(int oneOfTheFirst) {
    const std::vector<Color>* const gradients[] = {&Grad1, &Grad2, &Grad3, &Grad4, &Grad5};
    const std::vector<Color>& gradient = *gradients[Random::Below(oneOfTheFirst)];
    if (gradient.empty()) return;
    const std::size_t last = gradient.size() - 1;
    for (Particle& spark : node->Get<ParticleSystem>()->particles) {
        const float at = std::clamp(1 - spark.left / spark.lifetime, 0.0f, 1.0f) * static_cast<float>(last);
        const auto before = static_cast<std::size_t>(at);
        spark.color = Between(gradient[before], gradient[std::min(before + 1, last)], at - std::floor(at));
    }
}

// ---- skeletons ----

void AnimationLoopCounter::OnEnter(Animator& animator) {
    animator.SetInt("Clipswitcher", 1 + Random::Below(std::max(1, AmountOfClips - 1)));
}

static void AddProgress(Animator& animator, const std::string& name) {
    animator.SetFloat(name, std::fmod(animator.Value(name) + animator.left.progress, 1.0f));
}

void Animation2Behaviour::OnEnter(Animator& animator) {
    SmartLogger& logger = SmartLogger::GetLogger<Animation2Behaviour>();
    logger.Debug("The previous animation exited at: {0}", animator.left.progress);
    AddProgress(animator, "Synctime");
}

void BallonhitOnEnter::OnEnter(Animator& animator) { AddProgress(animator, "CycleOffset"); }

void Binder::OnCreated() {
    skeleton = node->Get<SkeletonGraphic>();
    animator = node->Get<Animator>();
}

void LoopDodgeOnstateEnter::OnEnter(Animator& animator) {
    if (!binder.Get()) binder = animator.node->Get<Binder>();
    if (binder.Get()) return;
    if (const Ref<Node> loser = animator.node->stage.Root().Find("QLosing")) binder = loser->Get<Binder>();
}

// ---- copies of a text ----

void CameraWarpTextCloneManager::OnDisabled() {
    if (thisCamera) thisCamera->SetEnabled(false);
}

void ParentWarpTextCloneManager::OnUpdate(float) {
    const Node& source = *ParentSourceAnimatedMesh;
    node->SetStagePosition(source.StagePosition() + Distance);
    node->SetStageRotation(source.StageRotation());
    node->scale = source.scale;
    node->Children().at(0)->SetStagePosition(source.Children().at(1)->StagePosition() + Distance);
}

}  // namespace Kelmo::App::Battle
