#include "cardmission/stage/onboarding_screen.h"
#include "cardmission/bosses/boss_view.h"
#include "cardmission/models/audio_card_mission.h"
#include "core/audio/audio_signals.h"
#include "core/signals/card_mission_signals.h"
#include "core/signals/content_signals.h"
#include "core/signals/mission_signals.h"
#include "core/signals/notification_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "net/assets/cache_names.h"
#include "ui/layout/scaling.h"

namespace Kelmo::App::CardMission {

DESCRIBE(CardMissionOnboardingScreen,
    applies<&T::ApplyModel>(),
    inject<&T::babel, &T::skinSet, &T::bossManager>(),
    inject<&T::audioDownloader>(CacheNames::Default),
    inject<&T::uiTarget>("go://ui-target"),
    child<&T::table>(), child<&T::hill>(), child<&T::header>("Header"), child<&T::monsterAnimation>(),
    child<&T::popupBubble>(), child<&T::popupLabel>("PopupLabel"), child<&T::popupAudioButton>(),
    child<&T::actionButtonContainer>(), child<&T::nextButtonTouches>("actionButtonContainer"),
    child<&T::nextButtonSkinner>("ActionButton"), child<&T::nextButtonAction>("ActionButton"),
    property<&T::exitAnimationDuration>(),
    on<&T::NextStep>(T::cmd_Next),
    on<&T::WhenOnboardingDone>(ContentSignals::model_content_tree_card_mission_onboarding_done))

void CardMissionOnboardingScreen::AfterAwake() {
    bossManager->AddReference();
    nextButtonModel->SetCommand(cmd_Next);
    nextButtonModel->text = babel->GetText("Next");
    monsterAnimation->node->Get<IButton>()->onClick.Add(*this, [this] { Poke(*monsterAnimation); });
}

void CardMissionOnboardingScreen::OnEnabled() {
    actionButtonContainer->scale = Evenly(1);
    popupBubble->scale = Evenly(0);
    if (model && !IsPlayingCheck(tween)) tween = PopupAnimationOut();  // back from questions that were left
    bus->DelayedPublish(AudioSignals::cmd_Music_Pause, AudioPauseModel());
    bus->Publish(NotificationSignals::cmd_Pause);
    bus->Publish(MissionSignals::cmd_adaptive_loaded);
}

void CardMissionOnboardingScreen::OnDisabled() {
    SafeKill(shakeTween, true);
    SafeKill(tween, onboardingState == EOnboardingState::Intro);  // a goodbye that is cut short opens no board
}

void CardMissionOnboardingScreen::OnDestroyed() {
    if (bossManager) bossManager->RemoveReference();
    bus->Publish(AudioSignals::cmd_Music_Resume, 0);
    if (!isLeadingToBoard) bus->Publish(NotificationSignals::cmd_Resume);
}

void CardMissionOnboardingScreen::ApplyModel(const Ref<OnboardingCardModel>& card) {
    node->SetActive(true);
    model = card;
    const Ref<SkinModel> skin = skinSet->NameToSkin(card->skin_code);
    table->Paint(*skin);
    hill->color = skin->track;
    header->ApplyModel({.title = card->title, .rightButtonType = HeaderModel::CLOSE});
    popupAudioButton->node->Get<BevelSkinner>()->ApplyModel(skin);
    nextButtonModel->skin = skin;
    nextButtonSkinner->SetPanelSkin(skin);
    nextButtonAction->ApplyModel(nextButtonModel);

    bossManager->ApplySkeletonAsset(*monsterAnimation, card->bosses.empty() ? nullptr : card->bosses.front(),
                                    NameOf(EBossAnimation::Hide));
    monsterAnimation->catchesTouches = true;
    card->onboardingDone ? PresentOutro() : PresentIntro();
}

void CardMissionOnboardingScreen::WhenOnboardingDone(bool isDone) {
    if (!isDone || !model) return;
    PresentOutro();
    bus->Publish(ContentSignals::model_content_tree_card_mission_onboarding_done, false);
}

// ---- Talking

void CardMissionOnboardingScreen::Present(EOnboardingState state, const OnboardingMessages& steps) {
    onboardingState = state;
    messages = steps;
    currentMessageIndex = 0;
    SafeKill(tween);
    tween = PopupAnimationOut();
}

void CardMissionOnboardingScreen::PresentIntro() {
    SkeletonGraphic& monster = *monsterAnimation;
    SetIfPresent(monster, EBossAnimation::Hide);
    if (Playback* const drop = QueueIfPresent(monster, EBossAnimation::EntryDrop, Plays::Once, 0.8f))
        drop->fired.Add(*this, [this](const SkeletonEvent&) { Shake(0.006f, 0.25f); });
    QueueIfPresent(monster, EBossAnimation::Idle, Plays::InALoop);
    Present(EOnboardingState::Intro, model->start_steps);
}

void CardMissionOnboardingScreen::PresentOutro() {
    Animate()
        .Wait(0.01f)
        .Call([this] { monsterAnimation->SetToSetupPose(); })
        .Wait(0.01f)
        .Call([this] { SetIfPresent(*monsterAnimation, EBossAnimation::Idle, Plays::InALoop); });
    Present(EOnboardingState::Outro, model->end_steps);
}

void CardMissionOnboardingScreen::PopBubble(Sequence& sequence, float seconds, Ease ease) {
    sequence.Append(To<&Node::scale>(*popupBubble, Evenly(1), seconds, std::move(ease)))
        .Join(Punch<&Node::position>(*popupBubble, {0, 40}, seconds));
}

Sequence& CardMissionOnboardingScreen::PopupAnimationOut() {
    popupBubble->scale = Evenly(0);
    Sequence& sequence = Animate().Wait(0.25f).Call([this] { SetContent(); });
    PopBubble(sequence, 0.25f, ease::OutBack);
    return sequence;
}

void CardMissionOnboardingScreen::SetContent() {
    if (currentMessageIndex < messages.size()) Say(*messages[currentMessageIndex]);
    nextButtonModel->text = !IsLastMessage()                             ? babel->GetText("Next")
                            : onboardingState == EOnboardingState::Outro ? babel->GetText("End")
                                                                         : babel->GetText("Start");
    nextButtonAction->ApplyModel(nextButtonModel);
}

void CardMissionOnboardingScreen::Say(const OnboardingMessageModel& message) {
    constexpr float forWords = 936, forASpeaker = 400;
    const bool isSpoken = !message.audio_url.empty();
    popupBubble->size.x = isSpoken ? forASpeaker : forWords;
    popupLabel->text = message.text;
    popupLabel->node->SetActive(!isSpoken);
    popupAudioButton->node->SetActive(isSpoken);
    if (!isSpoken) return;
    const auto speak = [this, index = currentMessageIndex](const std::string&, const Ref<AudioClip>& clip) {
        if (index != currentMessageIndex) return;
        popupAudioButton->ApplyModel({.clip = clip, .skin_code = model->skin_code});
        popupAudioButton->Play();
    };
    audioDownloader->GetAudioClip(message.audio_url, *node, speak);
}

void CardMissionOnboardingScreen::NextStep() {
    const bool isIntro = onboardingState == EOnboardingState::Intro;
    if (IsLastMessage()) return isIntro ? StartMission() : AnimateExit();

    ActThenIdle(*monsterAnimation, isIntro ? EBossAnimation::Taunt : EBossAnimation::Happy);
    SafeKill(tween);
    nextButtonTouches->blocksTouches = false;  // for a second, which no other look is worth
    popupBubble->position = {};
    ++currentMessageIndex;
    tween = Animate()
        .Call([this] { SetContent(); })
        .Append(To<&Node::scale>(*popupBubble, Evenly(0), 0.1f))
        .Wait(0.25f);
    PopBubble(*tween, 0.175f, ease::OutBackBy(2.4f));
    tween->Wait(0.5f).Call([this] { nextButtonTouches->blocksTouches = true; });
}

// ---- Going on

void CardMissionOnboardingScreen::StartMission() {
    bus->Publish(AudioSignals::cmd_Sfx_Play, AudioCardMission::WooHoo);
    bus->Publish(CardMissionSignals::cmd_card_mission_onboarding_quiz_play, model);
}

void CardMissionOnboardingScreen::AnimateExit() {
    const std::string jump(NameOf(EBossAnimation::ExitJump));
    SafeKill(tween);
    monsterAnimation->catchesTouches = false;
    nextButtonTouches->blocksTouches = false;
    tween = Animate()
        .Append(To<&Node::scale>(*actionButtonContainer, Evenly(0), 0.25f))
        .Append(To<&Node::scale>(*popupBubble, Evenly(0), 0.25f))
        .Wait(0.5f)
        .Call([this] { SetIfPresent(*monsterAnimation, EBossAnimation::ExitJump); })
        .Wait(std::max(exitAnimationDuration, monsterAnimation->SecondsOf(jump)) + 1)
        .Call([this] { EndOnboarding(); });
}

void CardMissionOnboardingScreen::EndOnboarding() {
    isLeadingToBoard = true;
    bus->Publish(CardMissionSignals::cmd_card_mission_onboardingcard_completed);
}

// ---- Asides

void CardMissionOnboardingScreen::Poke(SkeletonGraphic& view) { ActThenIdle(view, EBossAnimation::Poke); }

void CardMissionOnboardingScreen::Shake(float magnitudeScale, float magnitudeDown) {
    SafeKill(shakeTween, true);
    const Vec2 place = uiTarget->position;
    shakeTween = Animate()
        .Append(To<&Node::scale>(*uiTarget, Evenly(1 + magnitudeScale), 0.1f, ease::OutQuad))
        .Join(To<&Node::position>(*uiTarget, place - Vec2{0, magnitudeDown * worldUnit}, 0.1f, ease::OutQuad))
        .Append(To<&Node::scale>(*uiTarget, Evenly(1), 0.6f, ease::InOutQuad))
        .Join(To<&Node::position>(*uiTarget, place, 0.6f, ease::OutElastic));
}

}  // namespace Kelmo::App::CardMission
