// The guide, who explains the cards before a child's first questions, and says goodbye after them.
#pragma once

#include "cardmission/bosses/boss_manager.h"
#include "cardmission/models/card_models.h"
#include "cardmission/widgets/card_table.h"
#include "core/i18n/babel.h"
#include "navigation/screen_interfaces.h"
#include "questions/tiles/audio_button_bevel.h"
#include "ui/buttons/action_button.h"
#include "ui/buttons/bevel_button.h"
#include "ui/widgets/header.h"

namespace Kelmo::App::CardMission {

enum class EOnboardingState { Intro, Outro };

class CardMissionOnboardingScreen : public RouteScreen {
    DESCRIBED
public:
    static constexpr Command<> cmd_Next{"cmd://adaptive-mission/onboarding/next"};

    void ApplyModel(const Ref<OnboardingCardModel>&);
    void PresentIntro();
    void PresentOutro();
    void NextStep();
    void SetContent();
    Sequence& PopupAnimationOut();  // the bubble pops out of the guide
    void AnimateExit();
    void StartMission();
    void EndOnboarding();
    void Poke(SkeletonGraphic&);
    void Shake(float magnitudeScale, float magnitudeDown);

private:
    void AfterAwake() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    void WhenOnboardingDone(bool);
    void Present(EOnboardingState, const OnboardingMessages&);
    void Say(const OnboardingMessageModel&);
    void PopBubble(Sequence&, float seconds, Ease);
    bool IsLastMessage() const { return currentMessageIndex + 1 >= messages.size(); }

    Ref<Babel> babel;
    Ref<SkinSetData> skinSet;
    Ref<IAudioDownloader> audioDownloader;
    Ref<IBossManager> bossManager;
    Ref<Node> uiTarget;
    Ref<CardTable> table;
    Ref<Picture> hill;
    Ref<Header> header;
    Ref<SkeletonGraphic> monsterAnimation;
    Ref<Node> popupBubble;
    Ref<Text> popupLabel;
    Ref<AudioButtonBevel> popupAudioButton;
    Ref<Node> actionButtonContainer;
    Ref<CanvasGroup> nextButtonTouches;
    Ref<BevelSkinner> nextButtonSkinner;
    Ref<ActionButton> nextButtonAction;
    float exitAnimationDuration = 1;

    Ref<OnboardingCardModel> model;
    OnboardingMessages messages;
    std::size_t currentMessageIndex = 0;
    const Ref<ButtonModel> nextButtonModel = Make<ButtonModel>();
    EOnboardingState onboardingState = EOnboardingState::Intro;
    bool isLeadingToBoard = false;
    Ref<Sequence> tween, shakeTween;
};

}  // namespace Kelmo::App::CardMission
