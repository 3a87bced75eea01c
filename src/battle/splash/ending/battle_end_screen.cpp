#include "battle/splash/ending/battle_end_screen.h"

#include "battle/splash/ending/balloon_behaviour.h"
#include "core/audio/audio_signals.h"
#include "core/signals/battle_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo::App::SplashBattle {

DESCRIBE(BattleEndScreen,
    inject<&T::babel, &T::state>(),
    child<&T::winnerText>(), child<&T::usernameText>(), child<&T::nextModal>(), child<&T::animationLayer>(),
    child<&T::balloonHolder>(), child<&T::hint>(), child<&T::hintText>(), child<&T::reason>(), child<&T::reasonText>(),
    action<&T::PlayWinnerTextAudio>(),
    on<&T::AnnounceOnceCounted>(BattleSignals::cmd_Home_Answered),
    on<&T::EnableThrowing>(EndScreenSignals::cmd_EnableThrowing),
    on<&T::OnSplash>(EndScreenSignals::cmd_Splash))

void BattleEndScreen::ApplyModel(const Payload&, const Ref<Mission::MissionContext>&) {
    state->UpdateWinner();
    ApplyModel({.username = state->winner->name,
                .win_avatar_url = state->winner->avatar_url,
                .lose_avatar_url = state->looser->avatar_url,
                .balloon_amount = state->winnerStats->correct_count,
                .is_home_winner = state->am_i_winner,
                .reason = state->reason});
}

void BattleEndScreen::ApplyModel(const BattleEndscreenModel& shown) {
    model = shown;
    for (const Ref<Text>& text : winnerText->GetAllBelow<Text>()) text->text = babel->GetText("wint");
    for (const Ref<Text>& text : usernameText->GetAllBelow<Text>()) text->text = model.username;
    animationLayer->imageWinningQ->ApplyModel(model.win_avatar_url);
    animationLayer->imageLosingQ->ApplyModel(model.lose_avatar_url);
    hintText->text = babel->GetText("Tap to throw!");
    reasonText->text = model.reason;
    reason->SetActive(!model.reason.empty());
    nextModal->Disable();
    AnnounceOnceCounted();
}

// Above a battle that is shown once more, the points of each question are still to come.
void BattleEndScreen::AnnounceOnceCounted() {
    const Ref<Animator> animator = node->Get<Animator>();
    animator->Play("counting");
    SafeKill(announcement);
    announcement = Animate().Wait(0.9f).Call([animator] { animator->Play("announcing"); });
}

void BattleEndScreen::PlayWinnerTextAudio() {
    bus->Publish(AudioSignals::cmd_Sfx_Play, "sfx://splash-battle/text_appear");
}

void BattleEndScreen::PlayOneOf(const std::vector<std::string>& sounds) {
    bus->Publish(AudioSignals::cmd_Sfx_Play_Random, sounds);
}

// ---- balloons ----

void BattleEndScreen::EnableThrowing() {
    if (model.balloon_amount == 0) return nextModal->Enable();
    hint->SetActive(throwingEnabled = model.is_home_winner);
    if (!model.is_home_winner) Start(ThrowByItself());
}

void BattleEndScreen::OnPointerDown(Pointer& finger) {
    if (throwingEnabled) ThrowBalloon((balloonHolder->ToStage().Inverse() * finger.position).x);
}

Routine BattleEndScreen::ThrowByItself() {
    throwsByItself = true;
    while (model.balloon_amount > 0) {
        ThrowBalloon(200);
        co_await Seconds(1);
    }
}

// Another screen may have covered who won, and the last balloons with the way on.
void BattleEndScreen::OnEnabled() {
    AnnounceOnceCounted();
    if (throwsByItself) Start(ThrowByItself());
}

void BattleEndScreen::ThrowBalloon(float x) {
    node->stage.templates.Instantiate("thrown_balloon", *balloonHolder)->position = {x, 0};
    PlayOneOf({"sfx://splash-battle/throw1", "sfx://splash-battle/throw2", "sfx://splash-battle/throw3"});
    if (--model.balloon_amount > 0) return;
    hint->SetActive(throwingEnabled = false);
    nextModal->Enable();
}

void BattleEndScreen::OnSplash() {
    animationLayer->BalloonHit();
    PlayOneOf({"sfx://splash-battle/hit1", "sfx://splash-battle/hit2"});
    PlayOneOf({"sfx://splash-battle/pop1", "sfx://splash-battle/pop2"});
}

}  // namespace Kelmo::App::SplashBattle
