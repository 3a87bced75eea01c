// Takes a child through a mission: question, answer, fact or pause, next question, end screen.
#pragma once

#include "core/behaviour_v2.h"
#include "home/player/player_data_model.h"
#include "mission/minigames/climber_manager.h"
#include "mission/minigames/runner_manager.h"
#include "mission/player/next_trigger.h"
#include "mission/question/did_you_know_model.h"
#include "mission/question/mission_screen.h"
#include "mission/session/quiz_session_manager.h"

namespace Kelmo::App::Mission {

class MissionPlayerManager : public BehaviourV2 {
    DESCRIBED
public:
    void StartMission(const Ref<QuizModel>&);
    void ResetState();  // what is under way ends here

private:
    void OnDisabled() override;
    void OnDestroyed() override { ResetState(); }

    void WhenStarted();
    void ShowQuestion();
    std::function<void()> WhenAborted() const;  // for those who wait: the child gives up

    void AnswerQuestionAndNext(const Ref<AnswerActionParameters>&);
    void Next(const PlayItem& answered);
    void WhenReplied(NextTrigger&);
    void ShowDidYouKnow();
    void After(float seconds, std::function<void()> step);  // and once nothing lies above the mission
    void FillDidYouKnow(const PlayItem&);
    bool HidesPanels() const;  // also the end screen
    bool WantsDidYouKnow(const PlayItem&) const;
    void OnDidYouKnowOk();
    void OnAnsweredNextState();

    void DoEndScreen();
    bool ShowProviderScreen();  // false when there is none
    void ShowPreviewEndScreen();
    void Send(const char* event, bool restricToDemo);

    void SkipMinigame();
    void PlayLaneChooser();
    void PlayClimber();
    void EndRunnerGame(bool won) { runnerManager->PostLaneChooserLevelCompleted(won); }
    void OnMiniGameCoinsCollected() { quizSessionManager->CollectMiniGameCoins(); }

    Ref<ScreenHUD> screenHUD;
    Ref<QuizSessionManager> quizSessionManager;
    Ref<RunnerManager> runnerManager;
    Ref<ClimberManager> climberManager;
    Ref<DidYouKnowModel> dykModel;
    Ref<PlayerDataModel> playerDataModel;

    Ref<QuizModel> currentQuiz;
    int xpBefore = 0;  // what the child had when the quiz began
    Ref<NextTrigger> nextTrigger;  // from an answer until the mission goes on
    Ref<RoutineJob> nextStep;
};

}  // namespace Kelmo::App::Mission
