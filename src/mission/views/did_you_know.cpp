#include "mission/views/did_you_know.h"
#include "core/audio/audio_signals.h"
#include "core/signals/avatar_signals.h"
#include "core/signals/game_signals.h"
#include "core/signals/mission_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "net/assets/cache_names.h"
#include "ui/layout/device_scale.h"
#include "ui/layout/scaling.h"

namespace Kelmo::App::Mission {

DESCRIBE(DidYouKnow,
    inject<&T::babel, &T::quizSessionManager, &T::model>(),
    inject<&T::audioDownloader>(CacheNames::Questions),
    inject<&T::isTablet>("isTablet"),
    child<&T::veil>(),
    child<&T::avatarContainer>("avatar"),
    child<&T::avatar3DController>("stand"),
    child<&T::panels>(),
    child<&T::panelWithContent>(),
    child<&T::panelWithButtons>(),
    child<&T::imageBackground>(),
    child<&T::fact>(),
    child<&T::title>("cardTitle"),
    child<&T::dykContent>(),
    child<&T::textAudioContent>(),
    child<&T::onlyAudioContent>(),
    child<&T::audioButtonWithText>(),
    child<&T::audioButton>(),
    child<&T::ctaButton>(),
    child<&T::secondaryButton>(),
    child<&T::chestReward>(),
    property<&T::offsetPanels, &T::noAvatarOffset, &T::animationTime, &T::veilFade>(),
    on<&T::OpenChest>(MissionSignals::cmd_mission_reward_show),
    on<&T::PlayRunner>(MissionSignals::cmd_chest_reward_runner),
    on<&T::PlayClimber>(MissionSignals::cmd_chest_reward_climber),
    on<&T::ActivateAvatar>(Signals3DEssentials::cmd_toggle_avatar),
    on<&T::AvatarModelState>(Signals3DEssentials::cmd_model_loaded),
    on<&T::EnableButton>(MissionSignals::cmd_did_you_know_enable_next_button),
    on<&T::LeaveToGame>(GameSignals::cmd_climber_app_play, GameSignals::cmd_lane_chooser_play),
    on<&T::FullyHideDidYouKnow>(MissionSignals::cmd_mission_playlist_didyouknow_force_hide,
                                MissionSignals::cmd_did_you_know_next))

void DidYouKnow::AfterAwake() {
    canvasGroup = node->Get<CanvasGroup>();
    UIExtension::SetVisible(*canvasGroup, false);
}

void DidYouKnow::OnDisabled() { SafeKill(showHideAnimation, true); }

void DidYouKnow::ApplyModel(const Payload&, const Ref<MissionContext>&) {
    Enlarge();
    PutButtonsOn(*panels, true);
    panelWithContent->SetActive(true);
    ShowFact();
    ShowButtons();
    node->LayOut();
    PlaceAvatar();
    SafeKill(showHideAnimation, true);
    isClickHiding = isInTransition = false;
    ShowDidYouKnow();
}

// ---- The card

// Nothing of it is there for those whom it is not meant for: they have come for the buttons.
void DidYouKnow::ShowFact() {
    const DidYouKnowLite& known = *model->dykLite;
    const std::string text = model->ShowDyk() ? known.did_you_know : "";
    const std::string audio = model->ShowDyk() ? known.did_you_know_audio_url : "";
    ActivateAvatar(true);
    dykContent->text = text;
    dykContent->node->SetActive(!text.empty());
    for (const Ref<Node>& part : {fact, title}) part->SetActive(!text.empty() || !audio.empty());
    title->GetBelow<Text>()->text = babel->GetText(model->IsReason() ? "This is how it works" : "Did you know?");
    ShowAudio(audio, !text.empty());
    imageBackground->SetOffsets({{}, {0, known.avatar_visible ? 0 : -noAvatarOffset}});
}

void DidYouKnow::ActivateAvatar(bool on) { avatarContainer->SetActive(on && model->dykLite->avatar_visible); }

void DidYouKnow::AvatarModelState(bool isLoaded) {
    isAvatarLoaded = isLoaded;
    if (isReactionDue) React();
}

void DidYouKnow::React() {
    isReactionDue = !isAvatarLoaded;
    if (!isAvatarLoaded || !model->dykLite->avatar_visible) return;
    using enum EAvatarAnimation;
    avatar3DController->SetAnimation(model->isCorrectAnswer ? DYKCorrect : DYKIncorrect);
}

void DidYouKnow::ShowAudio(const std::string& url, bool besideText) {
    const bool isAlone = !url.empty() && !besideText;
    onlyAudioContent->SetActive(isAlone);
    textAudioContent->SetActive(!isAlone);
    audioButtonWithText->node->SetActive(!url.empty());
    currentAudioButton = url.empty() ? nullptr : isAlone ? audioButton : audioButtonWithText;
    if (!currentAudioButton) return;
    currentAudioButton->ApplyModel({.audio_url = url, .clip = audioDownloader->GetAudioClip(url)});
}

void DidYouKnow::OnResized() {
    Enlarge();
    PlaceAvatar();
    if (IsGameOffered()) ExecuteInNextFrame([this] {
        PutButtonsBesideChest();
        PullUpButtons();
    });
}

void DidYouKnow::Enlarge() {
    DeviceScale::Enlarge(*node, DeviceScale::Of(node->Parent()->RealSize(), isTablet));
}

// It stands on the card, and is small enough to leave the header in sight, and after a mistake the question.
void DidYouKnow::PlaceAvatar() {
    constexpr float header = 190;
    const float largest = model->isCorrectAnswer ? 1 : 0.7f;
    const float panels = panelWithContent->RealSize().y + panelWithButtons->RealSize().y;
    const float room = node->RealSize().y - header - panels;
    const float scale = std::clamp(room / avatarContainer->size.y, 0.4f, largest);
    avatarContainer->scale = Evenly(scale);
}

// ---- In and out

void DidYouKnow::OnClick(Pointer&) {
    const bool isChestOpen = chestReward->node->IsSwitchedOn();
    if (isInTransition || isChestOpen) return;
    isClickHiding ? ShowDidYouKnow() : HideDidYouKnow(Hides::Card);
}

void DidYouKnow::ShowDidYouKnow() {
    isInTransition = true;
    const float buttons = panelWithButtons->RealSize().y, card = panelWithContent->RealSize().y;
    LeaveQuestionInSight(card + buttons);
    showHideAnimation = Animate()
        .Call([this] {
            UIExtension::SetVisible(*canvasGroup, true);
            React();
            if (currentAudioButton) currentAudioButton->Play();
        })
        .Append(To<&Picture::color, &Color::a>(*veil, VeilFade(), animationTime))
        .Join(To<&Node::position, &Vec2::y>(*panelWithContent, card + buttons, animationTime))
        .Join(To<&Node::position, &Vec2::y>(*panelWithButtons, buttons, animationTime).Delay(animationTime / 2))
        .Call([this] { isClickHiding = isInTransition = false; });
}

void DidYouKnow::HideDidYouKnow(Hides what) {
    SafeKill(showHideAnimation, true);
    isInTransition = true;
    const bool hidesButtons = what != Hides::Card;
    LeaveQuestionInSight(hidesButtons ? 0 : panelWithButtons->RealSize().y);
    const float placeOfButtons = hidesButtons ? offsetPanels : panelWithButtons->RealSize().y;
    showHideAnimation = Animate()
        .Append(To<&Picture::color, &Color::a>(*veil, hidesButtons ? 0 : VeilFade(), animationTime))
        .Join(To<&Node::position, &Vec2::y>(*panelWithContent, offsetPanels, animationTime))
        .Join(To<&Node::position, &Vec2::y>(*panelWithButtons, placeOfButtons, animationTime))
        .Call([this, what] {
            if (what == Hides::Everything) UIExtension::SetVisible(*canvasGroup, false);
            isClickHiding = true;
            isInTransition = isReactionDue = false;
            if (isAvatarLoaded) avatar3DController->SetAnimation(EAvatarAnimation::Idle);
        });
}

// Whoever was wrong wants to look at the right answer for longer, whatever the card says.
void DidYouKnow::LeaveQuestionInSight(float heightOfPanels) {
    const float covered = model->isCorrectAnswer ? 0 : heightOfPanels * panels->ToStage().Scale().y;
    bus->Publish(MissionSignals::cmd_question_stand_above, covered);
}

// Nobody else would interrupt the fact that is being read.
void DidYouKnow::LeaveToGame() {
    bus->Publish(AudioSignals::cmd_Clip_Stop);
    FullyHideDidYouKnow();
}

void DidYouKnow::FullyHideDidYouKnow() {
    isNextQuestionReady = false;
    HideDidYouKnow(Hides::Everything);
}

}  // namespace Kelmo::App::Mission
