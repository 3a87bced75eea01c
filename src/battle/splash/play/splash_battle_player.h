// The screen of a splash battle: a turn is played on it, or a finished battle is shown once more.
#pragma once

#include "battle/splash/play/answer_feedback.h"
#include "battle/splash/play/splash_header.h"
#include "battle/splash/play/splash_turn.h"
#include "mission/screens/question_screens_workflow.h"
#include "navigation/screen_interfaces.h"

namespace Kelmo::App::SplashBattle {

class SplashBattleMissionPlayer : public RouteScreen, public IScreenAppResume {
    DESCRIBED
public:
    void ApplyModel(const Ref<SplashBattleMissionPlayerModel>&);
    void OnAppResume() override;

private:
    void OnEnabled() override;
    void OnDestroyed() override;
    Routine ReplayResults();
    void Close();

    void WhenAnswered(const Ref<Mission::AnswerActionParameters>& answer) { manager->AnswerQuestion(answer); }
    void WhenReady() { infoPanel->SetActive(false); }
    void WhenHomeAnswered(const Ref<QuizResultModel>& result) { missionHeader->ApplyModel_Home(*result); }
    void WhenAwayAnswered(const Ref<QuizResultModel>& result) { missionHeader->ApplyModel_Away(*result); }
    void WhenWinnerUpdated() { missionHeader->ApplyModel_Winner(*battleState); }
    void ThrowBalloon(const Ref<QuizResultModel>& result) { answerResult->ApplyModel(*result); }
    void WhenBalloonLanded() { manager->NextQuestion(); }

    Ref<SplashBattleState> battleState;
    Ref<Babel> babel;

    Ref<SplashBattleMissionPlayerManager> manager;
    Ref<SplashBattleHeader> missionHeader;
    Ref<Mission::QuestionScreensWorkflow> workflow;
    Ref<AnswerResultFeedback> answerResult;
    Ref<Node> infoPanel;
    Ref<RoutineJob> replay;
    bool isCounting = false;
};

// Says how points are won, while the first question loads.
class BattleLoadingScript : public BehaviourV2 {
    DESCRIBED
    void AfterAwake() override { node->Get<Text>()->text = babel->GetText("Splash battle loading info"); }

    Ref<Babel> babel;
};

}  // namespace Kelmo::App::SplashBattle
