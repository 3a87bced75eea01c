// The screen on which the questions of a card are played, below the header of its kind.
#pragma once

#include "cardmission/player/quiz_card_player_manager.h"
#include "core/builders/laizy_component.h"
#include "mission/screens/question_screens_workflow.h"
#include "navigation/closes_first.h"
#include "navigation/screen_interfaces.h"
#include "ui/layout/growing.h"

namespace Kelmo::App::CardMission {

class QuizHeaderProxy : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const BaseCardModel&);
    float Height() const;  // 0 for a header as low as that of a mission

private:
    LaizyComponent continuousProgress, discreteProgress, bossBattleProgress, oneShotProgress, timedProgress;
};

class QuizCardPlayerScreen : public RouteScreen, public IScreenBack, public IClosesFirst {
    DESCRIBED
public:
    void ApplyModel(const Ref<QuizCardPlayerModel>&);
    bool IsBackDisabled() const override { return !manager->CanLeaveAtOnce(); }
    bool CloseFirst() override;

private:
    void AfterAwake() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    void WhenAnswered(const Ref<AnswerActionParameters>& answer) { manager->AnswerQuestionAndNext(answer); }
    void WhenFactRead() { manager->GoToNextQuestion(); }
    void WhenCloseTapped() { manager->Close(); }
    void WhenAborted();
    void WhenCardEnded();

    Ref<QuizCardPlayerManager> manager;
    Ref<AboveQuestion> top;
    Ref<QuizHeaderProxy> headerProxy;
    Ref<QuestionScreensWorkflow> screenWorkflow;
    bool hasPausedMusic = false;
};

}  // namespace Kelmo::App::CardMission
