// Leads through a card mission: to its guide or its board, from a card to what it is played on, and back to the board.
#pragma once

#include "cardmission/cards/card_proxy.h"
#include "cardmission/player/quiz_card_player_manager.h"
#include "cardmission/workflow/card_mission_manager.h"
#include "core/i18n/babel.h"
#include "navigation/router.h"
#include "navigation/screen_router.h"

namespace Kelmo::App::CardMission {

class CardMissionWorkflow : public BehaviourV2 {
    DESCRIBED
public:
    void WhenCardMissionTapped(const Ref<MissionTrainerModel>&);
    void WhenCardMissionModelTapped(const Ref<CardMissionModel>&);
    void WhenCardTapped(const Ref<CardProxy>&);

private:
    void WhenUserChanged(const Ref<BaseUser>& user) { sessionModel->currentUser = user; }
    void ApplyModel(const Ref<CardMissionModel>&);
    void OpenPlayer(const Ref<BaseCardModel>&);
    void EndOnBoard(const Ref<CardProxy>&);  // a card that needs no screen
    void WhenCardEnded();
    void WhenBossEnded();
    void ReturnToBoard(const Ref<CardMissionModel>&, bool wasBoss);

    void PlayOnboardingQuiz(const Ref<OnboardingCardModel>&);
    void WhenOnboardingQuizEnded(const OnboardingMessages&);
    void WhenOnboardingCompleted();

    void PlayBoss(const Ref<BaseCardModel>&);
    void WhenBossLost(const Ref<BaseCardModel>&);
    void WhenBossWon(const Ref<BaseCardModel>&);
    void AskToSkipBoss(const Ref<BaseCardModel>&);
    Routine ReadAloud(Ref<AudioClip> question, Ref<Route> modal);
    void SkipBoss(const Ref<BaseCardModel>&);

    Ref<IDataManager> dataManager;
    Ref<QuizCardSessionModel> sessionModel;
    Ref<QuizCardPlayerManager> quizManager;
    Ref<CardMissionManager> cardMissionManager;
    Ref<IAudioDownloader> audioDownloader;
    Ref<Babel> babel;
    Ref<Router> router;
    Ref<ScreenRouter> screenRouter;
    Ref<ScreenHUD> screenHud;

    Ref<CardMissionModel> model;
    Ref<CardProxy> currentCardUI;
    Ref<OnboardingCardModel> onboardingCardModelStored;
    Ref<Route> onBoardingScreenRout;
    bool isSkipping = false;
};

}  // namespace Kelmo::App::CardMission
