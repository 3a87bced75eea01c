// The rules that only count answers. Each card that is started gets a new one.
#pragma once

#include "cardmission/rules/card_session.h"
#include "mission/views/card_mission_headers.h"

namespace Kelmo::App::CardMission {

class OneShotHeaderModel : public Object {
    DESCRIBED
public:
    int correct = 0;
    std::vector<int> coins_when_correct;  // the pile after 0, 1, 2 … right answers
    std::string skin_code;
    bool WillEnd = false;
};

class CountingSession : public BaseCardSession {
public:
    void SessionEnded() override;

protected:
    int CoinsFor(bool counts) const;
};

// So many right answers.
class CorrectQuestionsSession : public CountingSession {
    DESCRIBED
public:
    void QuizStarted(const Json&) override { Begin("correct"); }
    void AnswerQuestion(AnswerActionParameters&) override;
    bool WillEnd() const override { return progressModel->WillEnd(); }

protected:
    void Begin(const char* icon);
    void Show(int count, int coins);

    const Ref<DiscreteProgressHeaderModel> progressModel = Make<DiscreteProgressHeaderModel>();
};

// So many in a row.
class StreakQuestionsSession : public CorrectQuestionsSession {
    DESCRIBED
public:
    void QuizStarted(const Json&) override { Begin("streak"); }
    void AnswerQuestion(AnswerActionParameters&) override;
};

// So many answers, right or wrong.
class PlayQuestionsSession : public CountingSession {
    DESCRIBED
public:
    void QuizStarted(const Json&) override;
    void AnswerQuestion(AnswerActionParameters&) override;
    bool WillEnd() const override { return current >= questionsCount; }

private:
    int questionsCount = 0, current = 0;
    const Ref<ContinuousProgressHeaderModel> progressModel = Make<ContinuousProgressHeaderModel>();
};

// The same, after which the guide has something to say.
class OnboardingCardSession : public PlayQuestionsSession {
    DESCRIBED
public:
    void OnAPIResponse(const Json&) override;
    void SessionEnded() override;

private:
    OnboardingMessages end_steps;
};

// Until the first wrong one.
class OneshotQuestionsSession : public CountingSession {
    DESCRIBED
public:
    void QuizStarted(const Json&) override;
    void AnswerQuestion(AnswerActionParameters&) override;
    bool WillEnd() const override { return progressModel->WillEnd; }

private:
    const Ref<OneShotHeaderModel> progressModel = Make<OneShotHeaderModel>();
};

}  // namespace Kelmo::App::CardMission
