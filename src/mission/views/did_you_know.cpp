#include "mission/views/did_you_know.h"
#include "core/audio/audio_signals.h"
#include "core/signals/avatar_signals.h"
#include "core/signals/game_signals.h"
#include "core/signals/mission_signals.h"
#include "core/utilities/extensions.h"
#include "core/wide_screen.h"
#include "engine/canvas/layout.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "navigation/covered.h"
#include "net/assets/cache_names.h"
#include "ui/layout/device_scale.h"
#include "ui/layout/scaling.h"

namespace Kelmo::App::Mission {

DESCRIBE(DidYouKnow,
    inject<&T::babel, &T::quizSessionManager, &T::model>(),
    inject<&T::audioDownloader>(CacheNames::Questions),
    inject<&T::isTablet>("isTablet"),
    child<&T::avatarContainer>("avatar"),
    child<&T::avatar3DController>("stand"),
    child<&T::panels>(),
    child<&T::panelWithContent>(),
    child<&T::panelWithButtons>(),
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
    property<&T::offsetPanels, &T::animationTime>(),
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

void DidYouKnow::OnEnabled() {
    if (std::exchange(leadsOnWhenSeen, false)) ExecuteInNextFrame([this] { LeaveChest(); });
}

void DidYouKnow::OnDisabled() { SafeKill(showHideAnimation, true); }

void DidYouKnow::ApplyModel(const Payload&, const Ref<MissionContext>&) {
    Enlarge();
    PutButtonsOn(*panels, true);
    panelWithContent->SetActive(true);
    ShowFact();
    ShowButtons();
    ShareCard();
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
    ShareCard();
    PlaceAvatar();
    if (isUp) StayUp();
    if (IsGameOffered()) ExecuteInNextFrame([this] {
        PutButtonsBesideChest();
        PullUpButtons();
    });
}

void DidYouKnow::Enlarge() {
    DeviceScale::Enlarge(*node, DeviceScale::Of(node->Parent()->RealSize(), isTablet));
}

// On a wide screen, the way on is beside what there is to read. So the card is lower, and leaves more to the question.
void DidYouKnow::ShareCard() {
    constexpr float margin = 72;
    const float shareOfText = secondaryButton->node->IsSwitchedOn() ? 0.5f : model->opensChest ? 0.57f : 0.64f;
    areButtonsBeside = WideScreen::Is(*node) && fact->IsSwitchedOn() && panelWithButtons->Parent() == panels.Get();
    panelWithButtons->anchors.min.x = areButtonsBeside ? shareOfText : 0;
    node->LayOut();
    const float width = panelWithContent->RealSize().x, buttons = panelWithButtons->RealSize().y;
    fact->Get<Column>()->padding.right = areButtonsBeside ? (1 - shareOfText) * width : margin;
    fact->minimum.y = areButtonsBeside ? buttons : -1;
    node->LayOut();
}

float DidYouKnow::HeightOfPanels() const {
    const float content = panelWithContent->RealSize().y, buttons = panelWithButtons->RealSize().y;
    return areButtonsBeside ? std::max(content, buttons) : content + buttons;
}

// It stands on the card, and is small enough to leave the header in sight, and the question.
void DidYouKnow::PlaceAvatar() {
    constexpr float header = 190, smallest = 0.4f, largest = 0.7f;
    const float room = node->RealSize().y - header - HeightOfPanels();
    avatarContainer->scale = Evenly(std::clamp(room / avatarContainer->size.y, smallest, largest));
}

// ---- In and out

void DidYouKnow::OnClick(Pointer&) {
    const bool isChestOpen = chestReward->node->IsSwitchedOn();
    if (isInTransition || isChestOpen) return;
    isClickHiding ? ShowDidYouKnow() : HideDidYouKnow(Hides::Card);
}

// What moves sideways, such as colours, is there to choose from, and that is over.
static bool StillScrolls(const Ref<ScrollRectPro>& view) {
    return view && view->IsRunning() && view->vertical && view->HasMore();
}

Ref<ScrollRectPro> DidYouKnow::ScrolledBelow(const Pointer& pointer) const {
    if (pointer.over.Get() != node) return {};  // it is on the card
    for (const Ref<Node>& below : node->stage.NodesAt(pointer.position))
        if (const Ref<ScrollRectPro> view = below->Get<ScrollRectPro>(); StillScrolls(view)) return view;
    return {};
}

void DidYouKnow::OnPotentialDrag(Pointer& pointer) {
    pointer.dragged = nullptr;  // or a finger that slips would not tap
    if (const Ref<ScrollRectPro> view = ScrolledBelow(pointer)) {
        pointer.dragged = *view->node;
        static_cast<DragHandler&>(*view).OnPotentialDrag(pointer);
    }
}

void DidYouKnow::OnScroll(Pointer& pointer) {
    if (const Ref<ScrollRectPro> view = ScrolledBelow(pointer)) static_cast<ScrollHandler&>(*view).OnScroll(pointer);
}

// Whoever types need not reach for the mouse to go on. Where there is more than one way, a finger chooses.
void DidYouKnow::OnUpdate(float) {
    const bool areButtonsUp = !isInTransition && panelWithButtons->position.y > 0;
    if (!areButtonsUp || !node->stage.keyboard.WentDown(Key::Enter) || secondaryButton->node->IsSwitchedOn()) return;
    KelmoButton& goOn = *ctaButton->node->Get<KelmoButton>();
    if (goOn.Interactable() && !IsCovered(*goOn.node)) goOn.onClick()();
}

// The question steps back faster than it comes up.
void DidYouKnow::ShowDidYouKnow() {
    isUp = true;
    isInTransition = true;
    LeaveQuestionInSight(HeightOfPanels());
    showHideAnimation = Animate()
        .Call([this] {
            UIExtension::SetVisible(*canvasGroup, true);
            React();
            if (currentAudioButton) currentAudioButton->Play();
        })
        .Append(To<&Node::position, &Vec2::y>(*panelWithContent, HeightOfPanels(), animationTime))
        .Join(To<&Node::position, &Vec2::y>(*panelWithButtons, panelWithButtons->RealSize().y, animationTime)
                  .Delay(areButtonsBeside ? 0 : animationTime / 2))
        .Call([this] { isClickHiding = isInTransition = false; });
}

// In a window of another shape, it may be lower or higher.
void DidYouKnow::StayUp() {
    SafeKill(showHideAnimation, true);
    panelWithContent->position.y = HeightOfPanels();
    PullUpButtons();
    LeaveQuestionInSight(HeightOfPanels());
}

void DidYouKnow::HideDidYouKnow(Hides what) {
    SafeKill(showHideAnimation, true);
    isInTransition = true;
    isUp = false;
    const bool hidesButtons = what != Hides::Card;
    LeaveQuestionInSight(hidesButtons ? 0 : panelWithButtons->RealSize().y);
    const float placeOfButtons = hidesButtons ? offsetPanels : panelWithButtons->RealSize().y;
    showHideAnimation = Animate()
        .Append(To<&Node::position, &Vec2::y>(*panelWithContent, offsetPanels, animationTime))
        .Join(To<&Node::position, &Vec2::y>(*panelWithButtons, placeOfButtons, animationTime))
        .Call([this, what] {
            if (what == Hides::Everything) UIExtension::SetVisible(*canvasGroup, false);
            isClickHiding = true;
            isInTransition = isReactionDue = false;
            if (isAvatarLoaded) avatar3DController->SetAnimation(EAvatarAnimation::Idle);
        });
}

// Whoever has answered wants to look at the right answer for longer, whatever the card says.
void DidYouKnow::LeaveQuestionInSight(float heightOfPanels) {
    const float height = heightOfPanels * panels->ToStage().Scale().y;
    bus->Publish(MissionSignals::cmd_question_stand_above, Vec2(height > 0 ? WidthOfAvatar() : 0, height));
}

float DidYouKnow::WidthOfAvatar() const {
    constexpr float air = 0.22f;  // at either side of its figure
    if (!avatarContainer->IsSwitchedOn()) return 0;
    const Rect frame = avatarContainer->Bounds();
    return node->stage.Root().Bounds().max.x - frame.min.x - air * frame.Size().x;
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
