// The monster feeder: the choice of a mode, a round, and its score. It begins each round on the server and reports it.
#pragma once

#include "minigames/feeder/screen/end_layout.h"
#include "minigames/feeder/screen/game_layout.h"
#include "minigames/feeder/screen/start_layout.h"
#include "minigames/trainer/best_score.h"
#include "mission/session/quiz_session_manager.h"
#include "navigation/closes_first.h"
#include "navigation/screen_interfaces.h"
#include "ui/pairing/pairing_channel.h"
#include "ui/spinner/local_spinner.h"

namespace Kelmo {

class MonsterFeederScreen : public RouteScreen, public IScreenOrientation, public IClosesFirst {
    DESCRIBED
public:
    ScreenOrientation orientation() const override { return ScreenOrientation::Landscape; }
    void ApplyModel(const Ref<MonsterFeederGameModel>&);

    void OpenStartLayout();
    void OpenGameLayout(const Ref<GameMode>&);
    void PlayAgain() { OpenGameLayout(gameModel); }
    void ExitGame();
    bool CloseFirst() override;  // a round

private:
    void AfterAwake() override;
    void OnEnabled() override;
    void OnDisabled() override;

    void SendStartAPI();
    void OnAnswerAPIResponse(const Json& reply);
    void OpenEndLayout();
    void SendBatchAnswers();
    void SetActive(const Ref<Node>& layout);
    void MoveBackground(bool isEnd);

    Ref<IDataManager> dataManager;
    Ref<App::Mission::QuizSessionManager> quizSessionManager;
    Ref<IModelizer> modelizer;
    Ref<MonsterFeederGameChannel> gameChannel;
    Ref<MonsterFeederAnswerChannel> answerChannel;
    Ref<MonsterFeederScoreChannel> scoreChannel;
    Ref<PairingChannel> pairingChannel;
    Ref<MonsterFeederStartLayout> monsterFeederStartLayout;
    Ref<MonsterFeederGameLayout> monsterFeederGameLayout;
    Ref<MonsterFeederEndLayout> monsterFeederEndLayout;
    Ref<Node> background, exitButton;
    Ref<LocalSpinner> localSpinner;
    Ref<BestScore> bestScore;
    float backgroundEndOffset = -750;
    Ref<Sequence> backgroundMotion;

    Ref<MonsterFeederGameModel> monsterFeederGameModel;
    Ref<GameMode> gameModel;
    int round_number = 0;
    int awaitedRound = 0;  // whose words have yet to come; 0 when nobody waits for any
};

}  // namespace Kelmo
