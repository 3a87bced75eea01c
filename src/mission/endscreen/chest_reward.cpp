#include "mission/endscreen/chest_reward.h"
#include "core/audio/audio_signals.h"
#include "core/utilities/extensions.h"
#include "engine/animation/particle_system.h"
#include "engine/scene/setting.h"
#include "ui/layout/scaling.h"

namespace Kelmo::App::Mission {

DESCRIBE(ChestRewardComponent,
    inject<&T::quizSessionManager>(),
    child<&T::presentBoxAnimationContainer>("container"),
    child<&T::rewardSection>("coins"),
    child<&T::presentBox>(),
    child<&T::reward>(),
    child<&T::game>(),
    child<&T::title>(),
    child<&T::kelmo>(),
    child<&T::depths>(),
    child<&T::beams>(),
    child<&T::lightBeams>(),
    child<&T::confetti>(),
    property<&T::lightOfGame>())

static constexpr std::string_view CHEST_REWARD_AUDIO = "sfx://did-you-know/chest-reward";

void ChestRewardComponent::AfterAwake() { lightOfCoins = beams->Get<Picture>()->color; }

// Another screen has covered the present, and what was to come out of it: it begins again.
void ChestRewardComponent::OnEnabled() {
    if (isOpening) ExecuteInNextFrame([this] { StartRewardAnimation(); });
}

void ChestRewardComponent::OnDisabled() { SafeKill(presentBoxAnimation); }

void ChestRewardComponent::StartRewardAnimation() {
    const Ref<ChestRewardModel>& chest = quizSessionManager->ChestReward;
    SafeKill(presentBoxAnimation);
    Wrap(chest ? *chest : *Make<ChestRewardModel>());
    bus->Publish(AudioSignals::cmd_Sfx_Play, std::string(CHEST_REWARD_AUDIO));
    Sequence& animation = Animate(EndsWhen::SwitchedOff);
    AddAppearance(animation);
    AddShaking(animation);
    AddOpening(animation);
    animation.Call([this] { isOpening = false; });
    presentBoxAnimation = animation;
    isOpening = true;
}

void ChestRewardComponent::Wrap(const ChestRewardModel& chest) {
    presentBox->node->SetActive(false);
    rewardSection->node->SetActive(false);
    for (const Ref<Node>& hidden : {reward, title, kelmo, beams, lightBeams}) hidden->SetActive(false);
    game->ApplyModel(chest);
    const bool isGame = chest.IsMinigame();
    beams->Get<Picture>()->color = isGame ? lightOfGame : lightOfCoins;
    depths->node->SetActive(isGame);
    depths->alpha = 0;
    rewardSection->ApplyModel({.value = chest.coins, .animationTime = 0.5f});
    Place();
}

// The light shines from behind what has been won.
void ChestRewardComponent::Place() {
    constexpr float height = 1960;  // with the header above the title
    constexpr float placeOfCoins = -60;
    game->Place();
    const float scale = std::min(1.0f, node->RealSize().y / height);
    const Vec2 centre = depths->node->IsSwitchedOn() ? game->Centre() : Vec2{0, placeOfCoins * scale};
    presentBoxAnimationContainer->scale = Evenly(scale);
    presentBoxAnimationContainer->position.x = centre.x;
    beams->position.y = centre.y / scale;
}

void ChestRewardComponent::EndRewardAnimation() {
    isOpening = false;
    SafeKill(presentBoxAnimation, true);
    presentBoxAnimation = Animate(EndsWhen::SwitchedOff)
        .Append(ScaleTo(*presentBoxAnimationContainer, 0, 0.7f, ease::InBack))
        .Join(ScaleTo(*game->node, 0, 0.7f, ease::InBack))
        .Call([this] { node->SetActive(false); });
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
        .Join(To<&CanvasGroup::alpha>(*depths, 1, 0.3f))
        .Join(Turn(3, 0.2f).Delay(0.3f))
        .Join(Turn(-3, 0.2f).Delay(0.5f));
}

// More and more, while it draws itself up.
void ChestRewardComponent::AddShaking(Sequence& animation) {
    constexpr std::pair<float, float> turns[] = {{5, 0.05f},  {-5, 0.05f}, {5, 0.05f},   {-5, 0.05f},
                                                 {5, 0.05f},  {-5, 0.05f}, {6, 0.07f},   {-8, 0.09f},
                                                 {12, 0.1f},  {-17, 0.11f}, {0, 0.12f}};
    Node& box = *presentBox->node;
    for (const auto& [degrees, seconds] : turns) animation.Append(Turn(degrees, seconds));
    animation.Wait(0.3f).Call([this, &box] {
        presentBox->SetImage(ImagesEnum::PresentBoxOpen);
        box.scale.y = 0.8f;
        for (const auto& pieces : confetti->GetAllBelow<ParticleSystem>()) pieces->Play();
    });
    animation.Join(To<&Node::scale, &Vec3::x>(box, 0.85f, 0.3f, ease::OutSine));
}

void ChestRewardComponent::AddOpening(Sequence& animation) {
    Node& box = *presentBox->node;
    animation
        .Call([this] {
            for (const Ref<Node>& light : {lightBeams, beams}) {
                light->scale = {0, 0, 1};
                light->SetActive(true);
            }
            lightBeams->Get<Picture>()->color.a = 1;
            PopReward();
        })
        .Append(ScaleTo(box, 1.25f, 0.1f, ease::OutQuart))
        .Join(ScaleTo(*lightBeams, 2, 0.4f, ease::OutCubic))
        .Join(To<&Picture::color, &Color::a>(*lightBeams->Get<Picture>(), 0.5f, 0.2f))
        .Join(ScaleTo(box, 0, 0.3f, ease::InBack).Delay(0.1f))
        .Append(ScaleTo(*lightBeams, 0, 0.4f, ease::OutCubic))
        .Join(To<&Picture::color, &Color::a>(*lightBeams->Get<Picture>(), 0, 0.4f, ease::OutCubic))
        .Join(ScaleTo(*beams, 1, 0.5f));
}

// ---- What is in it

// Out of the present and to the front; for coins, Kelmo comes to see them.
void ChestRewardComponent::PopReward() {
    const Ref<ChestRewardModel>& chest = quizSessionManager->ChestReward;
    if (chest && chest->IsMinigame()) return game->Enter();
    const bool hasCoins = rewardSection->Value() > 0;
    reward->SetActive(true);
    reward->scale = {0.3f, 0.3f, 1};
    rewardSection->node->SetActive(hasCoins);
    if (hasCoins) rewardSection->Entering();
    Sequence& pop = Animate(EndsWhen::SwitchedOff)
        .Append(JumpBy<&Node::position>(*reward, {}, 0.5f * worldUnit, 0.5f))
        .Join(ScaleTo(*reward, 1, 0.5f, ease::OutBack));
    if (!hasCoins) return;
    pop.Call([this] {
           rewardSection->EnteringDone(nullptr);
           for (const Ref<Node>& shown : {title, kelmo}) shown->SetActive(true);
           title->scale = {0, 0, 1};
           kelmo->position.y = -330;
       })
        .Append(To<&Node::position, &Vec2::y>(*kelmo, 0, 0.4f, ease::OutBack))
        .Join(ScaleTo(*title, 1, 0.4f, ease::OutBack));
}

}  // namespace Kelmo::App::Mission
