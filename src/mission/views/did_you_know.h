// What follows an answer: a card with a fact, the reaction of the child's avatar, and the button to go on.
#pragma once

#include "core/i18n/babel.h"
#include "core/signals/game_signals.h"
#include "engine/scene/pointer.h"
#include "mission/endscreen/chest_reward.h"
#include "mission/question/did_you_know_model.h"
#include "mission/question/mission_screen.h"
#include "net/assets/downloaders.h"
#include "ui/avatars/avatar_3d_controller.h"
#include "ui/buttons/audio_button.h"
#include "ui/buttons/kelmo_button_content.h"
#include "ui/layout/ui_extension.h"
#include "ui/scroll/scroll_rect_pro.h"

namespace Kelmo::App::Mission {

// It reads the shared DidYouKnowModel. A tap beside the buttons hides the card, so that the child can look at the
// question again, and the next one brings it back. A passage still scrolls, as the card may say where to read.
class DidYouKnow : public BehaviourV2,
                   public IMissionScreen,
                   public ClickHandler,
                   public DragHandler,
                   public ScrollHandler {
    DESCRIBED
public:
    void ApplyModel(const Payload&, const Ref<MissionContext>&) override;

private:
    enum class Hides { Card, Panels, Everything };

    void AfterAwake() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnResized() override;
    void OnUpdate(float) override;
    void OnClick(Pointer&) override;
    void OnPotentialDrag(Pointer&) override;
    void OnScroll(Pointer&) override;

    void ShowFact();
    void ActivateAvatar(bool on);  // false while a message box shows another one
    void AvatarModelState(bool isLoaded);
    void React();
    void ShowAudio(const std::string& url, bool besideText);
    void ShowButtons();
    void ShowRewardButton();
    void ShowMiniGameButton();
    void ShowMainButton(const char* text, ImagesEnum, const Command<>& command);  // which can be used at once
    void ShowNextButton(KelmoButtonContent&, const char* text, const Command<>& command);
    void Enlarge();
    void PlaceAvatar();

    Ref<ScrollRectPro> ScrolledBelow(const Pointer&) const;
    void ShowDidYouKnow();
    void StayUp();
    void HideDidYouKnow(Hides);
    void LeaveQuestionInSight(float heightOfPanels);
    float WidthOfAvatar() const;  // from the right edge of the stage
    void ShareCard();
    float HeightOfPanels() const;
    void EnableButton();
    void FullyHideDidYouKnow();
    void LeaveToGame();
    void OpenChest();
    void LeaveChest();
    void OfferGame();
    bool IsGameOffered() const { return chestReward->node->IsSwitchedOn() && !panelWithContent->IsSwitchedOn(); }
    void PutButtonsBesideChest();
    void PutButtonsOn(Node& place, bool hasGround);
    void PullUpButtons() { panelWithButtons->position.y = panelWithButtons->RealSize().y; }
    void PlayRunner() { PlayGame(GameSignals::cmd_lane_chooser_play); }
    void PlayClimber() { PlayGame(GameSignals::cmd_climber_app_play); }
    void PlayGame(const Command<>& command);

    Ref<Babel> babel;
    Ref<QuizSessionManager> quizSessionManager;
    Ref<IAudioDownloader> audioDownloader;
    Ref<DidYouKnowModel> model;
    bool isTablet = false;

    Ref<CanvasGroup> canvasGroup;
    Ref<Node> avatarContainer;
    Ref<Avatar3DController> avatar3DController;
    Ref<Node> panels, panelWithContent, panelWithButtons;
    Ref<Node> fact, title;
    Ref<Text> dykContent;
    Ref<Node> textAudioContent, onlyAudioContent;
    Ref<KelmoAudioButton> audioButtonWithText, audioButton;
    Ref<KelmoButtonContent> ctaButton, secondaryButton;
    Ref<ChestRewardComponent> chestReward;

    float offsetPanels = -500;  // where the panels are hidden
    float animationTime = 0.3f;

    Ref<KelmoAudioButton> currentAudioButton;  // null when there is nothing to hear
    Ref<KelmoButtonContent> nextButton;        // by which the mission goes on
    Ref<Sequence> showHideAnimation;
    bool areButtonsBeside = false;  // the fact, not below it
    bool isUp = false;              // or on its way
    bool isClickHiding = false;
    bool isInTransition = false;
    bool leadsOnWhenSeen = false;   // from a chest with coins
    bool isNextQuestionReady = false;
    bool isAvatarLoaded = false;
    bool isReactionDue = false;  // the card is there, but the avatar is not yet
};

}  // namespace Kelmo::App::Mission
