// The way of a child through a live battle: which screen comes when, what the server is told, and the way back into
// the room after a dialog, a lost connection or a trip to the background (live_battle_interruptions.cpp).
#pragma once

#include "battle/live/room/live_battle_api.h"
#include "core/builders/screen_contracts.h"
#include "core/config/url_configuration.h"
#include "core/i18n/babel.h"
#include "navigation/screen_router.h"

namespace Kelmo::App::LiveBattle {

class LiveBattleMissionPlayer : public BehaviourV2, public IWorkflowScreen {
    DESCRIBED
public:
    static constexpr std::chrono::seconds CLIENT_TIMEOUT{180};  // in the background, after which it does not return

    void WhenBack() override;  // gives up the seat

private:
    // What the server's last word was about. Pushes that come twice or too early are told by it.
    enum class Step { Joining, Room, Question, Result, Countdown };

    void OnEnabled() override;
    void OnUpdate(float) override;
    void OnDisabled() override;
    void SendWssMessage(std::string_view action, Json msg = Json::object());
    bool IsFollowing() const { return !roomManager->isLeaving && !isAway; }

    void StartMission(const Ref<RoomItemModel>&);
    void OnRoomReady(bool prepare);
    void ShowRoomScreen();
    void OnLiveBattleStart(const Json&);
    void ShowCountdownScreen();
    void OnCountDownScreenTimerDepleted();
    void OnLiveBattleEnd();
    void OnStartState() { playlist->Flush(); }

    void OnShowQuestionWSSSignal(const Json&);
    void ShowQuestion();
    void AnswerQuestion(const Ref<Mission::AnswerActionParameters>&);
    void OnCurrentPlayerAnswered(const Json&);
    bool AwaitsResult() const { return IsFollowing() && (step == Step::Question || step == Step::Room); }
    void ShowResult(const Json&);
    void OnAnswerTimeUp();
    void On3SecRemaining();

    void OpenGenericModal(const std::string& header, const Command<>& stay, const Command<>& leave, bool skipMessage);
    void OnOpenQuestionLeaveModal();
    void OnOpenRoomLeaveModal();
    void OnQuestionRemain();
    void OnUserRemainsInRoom();
    void LiveBattleLeave();
    void LiveBattleAbort();
    void OnOpenKickoutPopup();

    void OnAppWentInBackground();
    void WhenWSSDisconnected();
    void OnGotWelcomeAgain();
    void OnUserWillLogout();
    void Rejoin();
    void EndTransactions();

    Ref<Mission::MissionPlaylist> playlist;
    Ref<KelmoURLConfiguration> urls;
    Ref<LiveBattleAPI> api;
    Ref<Babel> babel;
    Ref<ScreenHUD> screenHUD;
    Ref<RoomModel> room;
    Ref<RoomManager> roomManager;
    Ref<IModelizer> modelizer;
    Ref<IDataManager> dataManager;
    Ref<IMetricManager> metricManager;
    Ref<ScreenRouter> screenRouter;
    Ref<ILocaleManager> localeManager;

    Step step = Step::Joining;
    bool isAway = false;      // the server has been told so, and a dialog asks whether it stays
    bool isDialogUp = false;  // that dialog has appeared
    bool isReconnecting = false;
    Moment pauseTime = Now();
};

}  // namespace Kelmo::App::LiveBattle
