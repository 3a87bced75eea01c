// Bouncy sums: the choice of tables, a game, and its score. It begins each game on the server and reports it.
#pragma once

#include "minigames/bouncy/play/background_movement.h"
#include "minigames/bouncy/play/game_layout.h"
#include "minigames/bouncy/screen/end_layout.h"
#include "minigames/bouncy/screen/start_layout.h"
#include "minigames/trainer/best_score.h"
#include "mission/session/quiz_session_manager.h"
#include "navigation/closes_first.h"
#include "navigation/screen_interfaces.h"

namespace Kelmo::BouncySums {

class BouncySumsScreen : public RouteScreen, public IRefresh, public IClosesFirst {
    DESCRIBED
public:
    void ApplyModel(const Ref<BouncySumsStartModel>&);
    void Refresh() override { ResumeMenuMusic(); }

    void OpenMultiplicationGame(const Ref<MultiplicationGameModel>&);
    void OpenMultiplicationGameMixedNumbers();
    void PlayAgain() { OpenMultiplicationGame(multiplicationModel); }
    void ShowEndLayout();
    void BackToTableChoice();
    bool CloseFirst() override;  // a game

private:
    void AfterAwake() override;
    void OnEnabled() override;
    void OnDisabled() override;

    void SetActive(const Node* layout);  // or none
    void ResumeMenuMusic();
    void SendStartAPI();
    void OnAnswerAPIResponse(MultiplicationGameModel&, const Json& reply);
    void SendBatchAnswers(bool isCompleted);

    Ref<IDataManager> dataManager;
    Ref<IModelizer> modelizer;
    Ref<App::Mission::QuizSessionManager> quizSessionManager;
    Ref<BouncySumsChannel> bouncySumsChannel;
    Ref<NumpadChannel> numpadChannel;
    Ref<BouncySumsBackgroundMovement> bouncySumsBackgroundMovement;
    Ref<ForegroundBeatAnimations> foregroundBeatAnimations;
    Ref<BouncySumsStartLayout> startLayout;
    Ref<BouncySumsGameLayout> gameLayout;
    Ref<BouncySumsEndLayout> endLayout;
    Ref<BestScore> bestScore;

    Ref<BouncySumsStartModel> model;
    Ref<MultiplicationGameModel> multiplicationModel;
    int round_number = 0;
    bool isRecord = false;  // the score of the last game
    bool hasPausedMenuMusic = false;
};

}  // namespace Kelmo::BouncySums
