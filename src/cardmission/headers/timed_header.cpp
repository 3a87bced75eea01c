/*
 * Shows a timed card's remaining time as a shrinking, flashing bar and pays out right answers with
 * flying coins. The injected progressModel supplies the time and the number of right answers,
 * while the model given to ApplyModel supplies the skin and the starting coins. Ticks reach OnTick
 * only while the header is enabled; QuestionAnswered builds a sequence for each answer, with its
 * flights from FlightOf.
 */
#include "cardmission/headers/timed_header.h"
#include "core/audio/audio_signals.h"
#include "core/signals/card_mission_signals.h"
#include "core/signals/mission_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"
#include "ui/modals/generic_modal_model.h"
#include "ui/modals/spoken_line.h"

namespace Kelmo::App::CardMission {

DESCRIBE(TimedHeader,
    inject<&T::progressModel, &T::skinSet, &T::babel, &T::localeManager>(),
    child<&T::correctContainer>(), child<&T::correctCountLabel>(),
    child<&T::coinIcon>("icon_coin"), child<&T::coinAmount>("amount"),
    child<&T::flyingCoins>(), child<&T::coinsParticle>(),
    child<&T::timerBar>(), child<&T::timerBarBG>(), child<&T::backgroundImage>(),
    property<&T::progressCurve>(),
    on<&T::ApplyModel>(CardMissionSignals::cmd_card_mission_timed_card_started),
    on<&T::QuestionAnswered>(CardMissionSignals::cmd_card_mission_time_card_answered),
    on<&T::SayThatTimeIsUp>(CardMissionSignals::cmd_card_mission_timed_card_ended),
    on<&T::WhenFactShown>(MissionSignals::cmd_mission_playlist_didyouknow_show))

void TimedHeader::AfterAwake() {
    // Kept before the first tick narrows the bar. OnTick starts from these offsets each time, so
    // the cuts do not add up.
    fullBar = timerBar->node->Offsets();
    flyingCoins->Ensure(coinsInFlight);
    for (int i = 0; i < coinsInFlight; ++i) flyingCoins->Resolve<Picture>(i)->node->SetActive(false);
}

void TimedHeader::OnEnabled() {
    progressModel->header = Ref<Component>(*this);
    progressModel->Tick.Add(*this, [this] { OnTick(); });
}

void TimedHeader::OnDisabled() {
    progressModel->Tick.Remove(*this);
}

void TimedHeader::OnDestroyed() {
    if (progressModel) progressModel->Reset();
    SafeKill(flashing);
    // The callbacks of this sequence hold a bare this, so it must not outlive the header.
    SafeKill(answerAnimation);
}

void TimedHeader::ApplyModel(const Ref<TimedHeaderProgressModel>& model) {
    skin = skinSet->NameToSkin(model->skin_code);
    backgroundImage->color = skin->panel;
    timerBar->color = startColor = skin->bar;
    timerBarBG->color = skin->track;
    correctCountLabel->text = std::to_string(progressModel->correct_answers);
    coins = model->coins;
    coinAmount->text = std::to_string(coins);
    UpdateFlashThreshold();
}

// ---- The time

void TimedHeader::UpdateFlashThreshold() {
    const float left = progressModel->Progress();
    // Flashes come closer together as time runs out: set at 1.0, the next is due below 0.8, and
    // set there, below 0.64. From half down, only a twentieth of what is left has to pass.
    startFlash = left * (left > 0.5f ? 0.8f : 0.95f);
}

void TimedHeader::OnTick() {
    const float left = progressModel->Progress();
    // With a bar 300 wide, a linear curve and 0.75 of the time left, 75 is cut off at the right.
    const float gone = timerBarBG->node->RealSize().x * progressCurve(std::clamp(1 - left, 0.0f, 1.0f));
    timerBar->node->SetOffsets(fullBar.Without({.right = gone}));
    if (!IsPlayingCheck(flashing) && left < startFlash) Flash();
}

void TimedHeader::Flash() {
    // Moves the threshold on at once; otherwise the flash would start again on the first tick
    // after it ended.
    UpdateFlashThreshold();
    const float left = std::clamp(progressModel->Progress(), 0.0f, 1.0f);
    flashing = Animate()
        .Append(To<&Picture::color>(*timerBar, Color(), left * 0.02f + 0.08f, ease::OutExpo))
        .Append(To<&Picture::color>(*timerBar, startColor, left * 0.1f + 0.2f, ease::InSine));
}

// Only announces the end; it does not stop progressModel itself.
void TimedHeader::SayThatTimeIsUp() {
    const auto notice = Make<GenericModalModel>();
    notice->header = babel->GetText("Time is up!");
    notice->imageEnum = ImagesEnum::Time;
    notice->enableBackButton = false;
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, notice->AsRoute("time_up_modal"));
    bus->Publish(AudioSignals::cmd_Sfx_Play, "sfx://live-battle/question/time/up");
    SpeakLine("time-up", *node, *bus, *localeManager);
}

// ---- Answers: the third right one is worth three coins

void TimedHeader::QuestionAnswered(bool isCorrect) {
    constexpr float pause = 0.5f, betweenCoins = 0.2f;
    SafeKill(answerAnimation, true);
    answerAnimation = Animate();
    if (!isCorrect) {
        answerAnimation->Append(Punch<&Node::position>(*correctContainer, {50, 0}, 0.5f));
        return;
    }
    // The signal must come after correct_answers has been raised, since both the number shown and
    // the coins paid are taken from it.
    const int count = progressModel->correct_answers;
    answerAnimation->Wait(pause)
        .Call([this, count] { correctCountLabel->text = std::to_string(count); })
        .Append(Punch<&Node::scale>(*correctContainer, {0.1f, 0.1f, 0.1f}, 0.3f));
    for (int i = 0; i < count; ++i) answerAnimation->Insert(pause + i * betweenCoins, FlightOf(i));
    // Raised only after the flights, which count up from the old total: if the third right answer
    // finds 3 coins, its flights leave at 0.5, 0.7 and 0.9 seconds and show 4, 5 and 6, and then
    // coins becomes 6.
    answerAnimation->Call([this, count] { coins += count; });
}

Sequence& TimedHeader::FlightOf(int i) {
    // The sixth coin takes the first node again. It starts 1.0 second after the first, whose
    // flight of 0.4 seconds is over by then.
    const Ref<Node> coin = (*flyingCoins)[i % coinsInFlight];
    const auto move = [coin](Vec3 place) { coin->SetStagePosition(place); };
    return Animate()
        .Call([coin] { coin->SetActive(true); })
        .Append(FromTo(correctContainer->StagePosition(), coinIcon->StagePosition(), 0.4f, move, ease::InQuad))
        .Call([this, coin, i] {
            coin->SetActive(false);
            coinAmount->text = std::to_string(coins + i + 1);
            coinsParticle->Emit(1);
        })
        .Append(Punch<&Node::scale>(*coinIcon, {0.1f, 0.1f, 0.1f}, 0.15f));
}

}  // namespace Kelmo::App::CardMission
