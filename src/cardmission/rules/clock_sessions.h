// The rules with a clock. There is one of each, which begins anew with every card.
#pragma once

#include "cardmission/rules/card_session.h"
#include "cardmission/rules/decaying_progress.h"

namespace Kelmo::App::CardMission {

class BossBattleHeaderModel : public Object {
    DESCRIBED
public:
    std::string avatar_url;  // of the child
    Ref<BossModel> boss;
};

class BossBattleSession : public BaseCardSession {
    DESCRIBED
public:
    void OnStartSessionResponse(const Json&) override;
    void QuizStarted(const Json&) override;
    void ShowQuestion(const Json&) override { progressModel->QuestionShown(); }
    void AnswerQuestion(AnswerActionParameters&) override;
    void OnAPIResponse(const Json&) override;
    void SessionEnded() override;

private:
    void OnTick();

    Ref<BossBattleProgressModel> progressModel;
    Ref<IDataManager> dataManager;
    Ref<ApiAction> end_card;
    int questionsCount = 0, current = 0;
    bool hasLost = false;
};

class TimedQuestionSession : public BaseCardSession {
    DESCRIBED
public:
    void OnStartSessionResponse(const Json&) override;
    void QuizStarted(const Json&) override;
    void ShowQuestion(const Json&) override;
    void AnswerQuestion(AnswerActionParameters&) override;
    bool WillEnd() const override { return progressModel->Progress() <= 0; }
    void OnAPIResponse(const Json&) override;
    void SessionEnded() override;

private:
    void OnTick();
    void ReturnToBoard();

    Ref<TimedHeaderProgressModel> progressModel;
    Ref<IDataManager> dataManager;
    Ref<IRoutineManager> routines;
    Ref<ApiAction> end_card;
    int questionsCount = 0, current = 0;
    bool isTimeUp = false;
};

}  // namespace Kelmo::App::CardMission
