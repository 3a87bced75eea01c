/*
 * Shows the mission's bonus coins as a bar with two fills and a head that bites. ApplyModel sets
 * up skin, head and fills and then hands over to ApplyModel_Progress, which can be called again
 * for each further coin. There the prefill runs ahead to the new share and the fill follows later,
 * each in a sequence of its own. Once the bar is full, the prefill's sequence goes on with the
 * eating and the flight of the head, and at its end the bar is hidden. ApplyModel has to come
 * first, because it looks up the skin that the later steps use.
 */
#include "cardmission/board/boss_bar.h"
#include "cardmission/models/audio_card_mission.h"
#include "core/audio/audio_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "ui/layout/scaling.h"

namespace Kelmo::App::CardMission {

DESCRIBE(BossBar,
    inject<&T::imageSetManager, &T::skinSet>(),
    child<&T::monsterIcon>(), child<&T::bar>(), child<&T::barBackground>(), child<&T::fill>(), child<&T::prefill>(),
    child<&T::popup>("Popup"),
    property<&T::completeBarColor, &T::barAnimationFillFactor, &T::barAnimationFactor, &T::bitingTimeScale>())

// Both fills end round, so they are as long as their share rather than cut off there.
static float& ShareOf(const Picture& fill) { return fill.node->anchors.max.x; }

static Tween FillTo(const Picture& fill, float share, float seconds, Ease ease) {
    return To<&Node::anchors, &Anchors::max, &Vec2::x>(*fill.node, std::min(share, 1.0f), seconds, std::move(ease));
}

void BossBar::AfterAwake() {
    monsterIcon->completed.Add(*this, [this](const Playback& played) {
        if (played.name == animationBite) Play(AudioCardMission::Bite());
    });
}

void BossBar::Play(std::string_view sound) {
    if (IsRunning()) bus->Publish(AudioSignals::cmd_Sfx_Play, sound);
}

void BossBar::Show(bool on) {
    // Only looks and touches change: the node stays active and keeps its place, and a hidden bar
    // takes no taps.
    CanvasGroup& group = *node->Get<CanvasGroup>();
    group.alpha = on;
    group.blocksTouches = on;
}

void BossBar::ApplyModel(const Ref<BossBarModel>& progress) {
    SafeKill(fillAnimation);
    SafeKill(finalFillAnimation);
    model = progress;
    skin = skinSet->NameToSkin(model->skin_code);
    barBackground->color = skin->track;
    fill->color = skin->bar;
    ShareOf(*prefill) = CurrentProgress = 0;
    ShareOf(*fill) = std::min(model->Progress(), 1.0f);

    monsterIcon->initialSkin = model->boss_id_name;
    monsterIcon->timeScale = 1;
    monsterIcon->node->position = {};
    monsterIcon->Initialize();
    Show(!IsFull());
    // A bar that is full from the start stays hidden: nothing is eaten and no head flies.
    if (IsFull()) return;
    monsterIcon->SetAnimation(animationIdle, Plays::InALoop);
    // The fill already stands at its share, so the way is 0: the prefill jumps there, and after
    // the wait of 0.75 seconds the head is poked.
    ApplyModel_Progress(model);
}

void BossBar::ApplyModel_Progress(const Ref<BossBarModel>& progress, const Node* target,
                                  std::function<void()> showBossCard) {
    model = progress;
    CurrentProgress = model->Progress();
    fill->color = skin->bar;
    bar->scale = Evenly(1);
    monsterIcon->color = {};
    Show(true);

    // Measured from the slow fill, so the way grows while coins keep coming. From 0.5 to 0.7 it is
    // 0.2: with both factors at 1, each fill takes 0.2 seconds and the colour 0.25.
    const float way = std::abs(ShareOf(*fill) - CurrentProgress), seconds = barAnimationFactor * way;
    SafeKill(fillAnimation);
    fillAnimation = Animate().Append(FillTo(*prefill, CurrentProgress, barAnimationFillFactor * way, ease::OutQuart));
    // Each call starts the wait anew. Coins that arrive 0.15 seconds apart move only the prefill,
    // and the fill sets off 0.75 seconds after the last of them.
    SafeKill(finalFillAnimation);
    finalFillAnimation = Animate()
        .Wait(0.75f)
        .Append(FillTo(*fill, CurrentProgress, seconds, ease::OutBack))
        .Join(To<&Picture::color>(*fill, IsFull() ? completeBarColor : skin->bar, seconds * 1.25f));

    if (!IsFull()) return void(finalFillAnimation->Call([this] { Poke(); }));
    // Eating and flight hang on the prefill's sequence, so another call before they are over cuts
    // them off and begins again, with the target and callback of that call.
    EatBar(*fillAnimation);
    FlyAway(*fillAnimation, (target ? target : node)->StagePosition(), std::move(showBossCard));
}

void BossBar::EatBar(Sequence& sequence) {
    // Leaves two thirds of the width, then one third, then nothing. The last bite ends 1.85
    // seconds after the prefill has arrived, and the flight begins 2 seconds later.
    const auto bite = [this](float left, Ease ease) { return To<&Node::scale, &Vec3::x>(*bar, left, 0.1f, ease); };
    sequence.Wait(1)
        .Call([this] { monsterIcon->SetAnimation(animationBite, Plays::InALoop); })
        .Wait(0.05f).Append(bite(0.66f, ease::OutBack))
        .Wait(0.2f).Append(bite(0.33f, ease::OutBack))
        .Wait(0.3f).Append(bite(0, ease::OutQuad))
        .Call([this] { monsterIcon->AddAnimation(animationChew, Plays::InALoop); })
        .Wait(1)
        .Call([this] { monsterIcon->AddAnimation(animationIdle, Plays::InALoop); })
        .Wait(1);
}

void BossBar::FlyAway(Sequence& sequence, Vec3 target, std::function<void()> showBossCard) {
    Node& icon = *monsterIcon->node;
    sequence.Call([this] { Play(AudioCardMission::SwooshLight); })
        .Append(To<&Node::StagePosition, &Node::SetStagePosition>(icon, target, 0.65f, ease::InOutBack))
        .Wait(0.4f)
        .Call([this] {
            Play(AudioCardMission::Poke);
            monsterIcon->SetAnimation(animationPoked, Plays::InALoop);
        })
        .Wait(0.2f);
    if (showBossCard) sequence.Call(std::move(showBossCard));
    // The callback has run 0.05 seconds earlier, so the boss comes before the bar goes. The head
    // returns to its place in the same step, or Mouth() would still point to where it flew.
    sequence.Wait(0.05f).Call([this] {
        monsterIcon->node->scale = Evenly(1);
        monsterIcon->node->position = {};
        Show(false);
    });
}

// ---- The head

void BossBar::StartBiting(float delay) {
    monsterIcon->timeScale = bitingTimeScale;
    monsterIcon->SetAnimation(animationIdle, Plays::InALoop);
    // The delay is scaled along with the animation: at a time scale of 2, 0.4 becomes 0.8, which
    // pass in 0.4 real seconds.
    monsterIcon->AddAnimation(animationBite, Plays::InALoop, bitingTimeScale * delay);
}

void BossBar::StopBiting(int chewCount) {
    monsterIcon->timeScale = 1;
    for (int i = 0; i < chewCount; ++i) monsterIcon->AddAnimation(animationChew);
    monsterIcon->AddAnimation(animationIdle, Plays::InALoop);
}

void BossBar::Poke() {
    monsterIcon->timeScale = 1;
    monsterIcon->SetAnimation(animationPoked);
    monsterIcon->AddAnimation(animationIdle, Plays::InALoop);
}

void BossBar::Blink() {
    // Without a model there is nothing to tell, and while fillAnimation runs, eating and flight
    // included, a poke would break into the head's animation.
    if (!model || IsPlayingCheck(fillAnimation)) return;
    Play(AudioCardMission::Poke);
    popup->ApplyModel({.value = std::to_string(model->earned_bonus_coins),
                       .max_value = std::to_string(model->target_bonus_coins),
                       .sprite = (*imageSetManager)[ImagesEnum::Coin],
                       .backgroundColor = skin->track,
                       .pointDirection = Direction::Down});
    Poke();
}

}  // namespace Kelmo::App::CardMission
