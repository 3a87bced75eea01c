// Takes a child through the questions of a card: question, answer, fact or pause, next question.
#pragma once

#include "cardmission/rules/quiz_card_session_model.h"
#include "mission/player/next_trigger.h"
#include "mission/question/did_you_know_model.h"

namespace Kelmo::App::CardMission {

class QuizCardPlayerManager : public Object {
    DESCRIBED
public:
    QuizCardPlayerManager(Ref<Bus> bus, Ref<ScreenHUD> hud) : bus(std::move(bus)), screenHUD(std::move(hud)) {}

    void StartQuiz(const Ref<BaseCardModel>&, const TextMap& extraParams = {});
    void AnswerQuestionAndNext(const Ref<AnswerActionParameters>&);
    void GoToNextQuestion();  // or to the end; does nothing until the last answer has been dealt with
    void ResetState();

    // An answer may be the one that ends the card, and then the board has to hear of it. So a child who wants to
    // leave waits for its reply. Who would lose something is asked first.
    void Close();
    bool IsUnderWay() const { return sessionModel->IsUnderWay(); }
    bool CanLeaveAtOnce() const { return !isAnswerOnItsWay && !(nextTrigger && sessionModel->HasEnded()); }

    Weak<Component> screen;  // whose time counts

private:
    void OnStartResponseReceived();
    void WhenReplied(const Ref<NextTrigger>&);
    void Next(float timeToSee, bool hasFact);
    bool OffersDidYouKnow(const PlayItem&);  // false when there is no fact for this answer
    void ShowDidYouKnow();
    void After(float seconds, std::function<void()> step);  // and once no other screen lies above the card
    void GiveUp();

    SmartLogger& logger = SmartLogger::GetLogger<QuizCardPlayerManager>();
    const Ref<Bus> bus;
    const Ref<ScreenHUD> screenHUD;
    Ref<QuizCardSessionModel> sessionModel;
    Ref<IDataManager> dataManager;
    Ref<DidYouKnowModel> dykModel;
    Ref<MissionPlaylist> missionPlaylist;

    Ref<NextTrigger> nextTrigger;  // from an answer until the card goes on
    Ref<RoutineJob> nextStep;
    bool isAnswerOnItsWay = false, isClosing = false;
};

}  // namespace Kelmo::App::CardMission
