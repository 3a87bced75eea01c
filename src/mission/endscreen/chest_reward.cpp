#include "mission/endscreen/chest_reward.h"
#include "core/audio/audio_signals.h"
#include "core/utilities/extensions.h"
#include "engine/animation/particle_system.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(ChestRewardComponent,
    inject<&T::quizSessionManager>(),
    child<&T::rewardSection>("coins"),
    child<&T::presentBox>(),
    child<&T::rewardIcon>(),
    child<&T::beams>(),
    child<&T::lightBeams>(),
    child<&T::confetti>())

static constexpr std::string_view CHEST_REWARD_AUDIO = "sfx://did-you-know/chest-reward";

void ChestRewardComponent::OnDisabled() { SafeKill(presentBoxAnimation); }

void ChestRewardComponent::StartRewardAnimation() {
    SafeKill(presentBoxAnimation);
    for (const Ref<Node>& hidden : {rewardIcon, beams, lightBeams})
        hidden->SetActive(false);
    presentBox->node->SetActive(false);
    rewardSection->node->SetActive(false);
    bus->Publish(AudioSignals::cmd_Sfx_Play, std::string(CHEST_REWARD_AUDIO));
    Sequence& animation = Animate();
    AddAppearance(animation);
    AddShaking(animation);
    AddOpening(animation);
    presentBoxAnimation = Ref<Sequence>(animation);
}

// ---- The present

Tween ChestRewardComponent::Turn(float degrees, float seconds) {
    return To<&Node::rotation, &Vec3::z>(*presentBox->node, degrees, seconds, ease::OutSine);
}

void ChestRewardComponent::AddAppearance(Sequence& animation) {
    Node& box = *presentBox->node;
    animation
        .Call([this, &box] {
            presentBox->SetImage(ImagesEnum::PresentBoxClosed);
            box.scale = {0, 0, 1};
            box.rotation = {};
            box.SetActive(true);
        })
        .Append(ScaleTo(box, 1, 0.7f, ease::OutExpo))
        .Join(Turn(3, 0.2f).Delay(0.3f))
        .Join(Turn(-3, 0.2f).Delay(0.5f));
}

void ChestRewardComponent::AddShaking(Sequence& animation) {
    constexpr std::pair<float, float> turns[] = {{5, 0.05f},  {-5, 0.05f}, {5, 0.05f},   {-5, 0.05f},  {5, 0.05f}, {-5, 0.05f},
                                                 {6, 0.07f}, {-8, 0.09f}, {12, 0.1f}, {-17, 0.11f}, {0, 0.12f}};
    for (const auto& [degrees, seconds] : turns) animation.Append(Turn(degrees, seconds));
    animation.Append(To<&Node::scale, &Vec3::x>(*presentBox->node, 0.85f, 0.3f, ease::OutSine));
}

void ChestRewardComponent::AddOpening(Sequence& animation) {
    Node& box = *presentBox->node;
    animation
        .Call([this] {
            presentBox->SetImage(ImagesEnum::PresentBoxOpen);
            for (const Ref<Node>& light : {lightBeams, beams}) {
                light->scale = {0, 0, 1};
                light->SetActive(true);
            }
            for (const auto& pieces : confetti->GetAllBelow<ParticleSystem>()) pieces->Play();
            PopReward();
        })
        .Append(ScaleTo(box, 1.25f, 0.1f, ease::OutQuart))
        .Append(ScaleTo(box, 1, 0.2f))
        .Join(ScaleTo(*lightBeams, 2, 0.4f, ease::OutCubic))
        .Join(ScaleTo(*beams, 1, 0.5f))
        .Append(ScaleTo(*lightBeams, 0, 0.4f, ease::OutCubic));
}

// ---- What is in it

void ChestRewardComponent::PopReward() {
    const Ref<ChestRewardModel>& chest = quizSessionManager->ChestReward;
    const int coins = chest ? chest->coins : 0;
    rewardIcon->SetActive(true);
    rewardSection->node->SetActive(coins > 0);
    rewardSection->ApplyModel({.value = coins, .animationTime = 0.5f});
    rewardSection->Entering();
    const float height = rewardIcon->position.y;
    Animate()
        .Append(To<&Node::position, &Vec2::y>(*rewardIcon, height + 0.5f * worldUnit, 0.25f, ease::OutQuad))
        .Append(To<&Node::position, &Vec2::y>(*rewardIcon, height, 0.25f, ease::InQuad))
        .Call([this] { rewardSection->EnteringDone(nullptr); });
}

}  // namespace Kelmo::App::Mission
