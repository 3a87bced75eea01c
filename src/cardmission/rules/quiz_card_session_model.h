// The card whose questions are being played: starts it at the server, sends each answer, and keeps its rule informed.
#pragma once

#include "account/users/base_user.h"
#include "cardmission/rules/card_session_modules.h"
#include "mission/session/quiz_session_manager.h"

namespace Kelmo::App::CardMission {

class CoinConfigModel : public Object {
    DESCRIBED
public:
    int coins_when_correct = 0, coins_when_incorrect = 0;
};

class CoinsCalculator : public CoinConfigModel {
    DESCRIBED
public:
    std::vector<int> coins_pile_when_correct;
};

class GameSessionModel : public Object {
    DESCRIBED
public:
    int coins = 0;
    bool ended = false;
};

class QuizCardSessionModel : public Object, public IDataModel, public IDataNoCacheModel {
    DESCRIBED
public:
    static constexpr std::string_view QuizCardPlaylist = "QuizCardPlaylist";
    static DataSpec ProvideSpec() { return DataSpec("QuizCardSession"); }

    // False when the card has no rule.
    bool StartQuiz(const Ref<BaseCardModel>&, std::function<void()> onStart, const TextMap& extraParams = {});
    void ShowCurrentQuestion();
    void AnswerQuestion(const Ref<AnswerActionParameters>&, std::function<void()> onAnswer);
    void OnSessionEnded() { externalSession->SessionEnded(); }
    void Leave();  // a reply that is still on its way no longer matters

    bool WillEnd() const { return externalSession && externalSession->WillEnd(); }
    bool HasEnded() const { return session && session->ended; }
    bool IsUnderWay() const { return isUnderWay && !HasEnded(); }  // who leaves now loses what it has played for

    Ref<MissionPlaylist> missionPlaylist;
    Ref<BaseCardSession> externalSession;  // the rule
    Ref<BaseCardModel> currentCardModel;
    Ref<BaseUser> currentUser;

    // From the server.
    Ref<ApiAction> answer_question;
    Ref<CoinConfigModel> coins_config;
    Ref<CoinsCalculator> coins_calculator;
    int total_questions = 0;
    Ref<GameSessionModel> session;
    Ref<GETRequest> quiz_exit_modal;

private:
    void OnModelized(const Json&) override;  // of the questions, which come along with the reply to the start
    void OnAnswerAPIResponse(Json& reply);

    Ref<Bus> bus;
    Ref<IModelizer> modelizer;
    Ref<IDataManager> dataManager;
    Ref<CardSessionModules> externalSessionModules;
    Ref<QuizSessionManager> quizSessionManager;

    Weak<POSTRequest> lastRequest;
    bool isUnderWay = false;
    std::string questionId, answerType;
    std::chrono::milliseconds questionStartTime{};
};

}  // namespace Kelmo::App::CardMission
