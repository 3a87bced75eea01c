#include "battle/live/play/live_battle_mission_player.h"

#include "battle/live/play/live_question_screen.h"
#include "battle/live/room/live_signals.h"
#include "battle/live/room/live_stats.h"
#include "core/audio/audio_signals.h"
#include "core/signals/analytics_signals.h"
#include "core/signals/battle_signals.h"
#include "core/signals/game_signals.h"
#include "core/signals/login_signals.h"
#include "core/signals/mission_signals.h"
#include "core/signals/notification_signals.h"
#include "core/signals/screen_hud_signals.h"
#include "core/signals/websocket_signals.h"
#include "core/signals/workflow_signals.h"
#include "navigation/route_to.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo::App::LiveBattle {

using namespace SignalsLiveBattle;
using namespace SignalsLiveBattleAudio;
using namespace WebSocketAppSignals;

DESCRIBE(LiveBattleMissionPlayer,
    inject<&T::playlist>(playlistName),
    inject<&T::urls, &T::api, &T::babel, &T::screenHUD, &T::room, &T::roomManager, &T::modelizer>(),
    inject<&T::dataManager, &T::metricManager, &T::screenRouter, &T::localeManager>(),
    on<&T::StartMission>(cmd_LiveBattle_Start_ProvideRoomItemModel),
    on<&T::OnRoomReady>(cmd_LiveBattle_Room_Ready),
    on<&T::OnLiveBattleStart>(cmd_LiveBattle_StartClient),
    on<&T::ShowCountdownScreen>(cmd_LiveBattle_Room_NextRound),
    on<&T::OnCountDownScreenTimerDepleted>(TimeBarSignals::cmd_Countdown_Depleted),
    on<&T::OnLiveBattleEnd>(cmd_LiveBattle_End),
    on<&T::OnStartState>(cmd_LiveBattle_StateManager_GoToStartState),
    on<&T::OnShowQuestionWSSSignal>(cmd_LiveBattle_Room_ShowQuestion),
    on<&T::ShowQuestion>(BattleSignals::cmd_mission_livebattle_on_questionWorkflow_is_built),
    on<&T::AnswerQuestion>(MissionSignals::cmd_mission_playlist_question_answer_and_show_dyk),
    on<&T::OnCurrentPlayerAnswered>(cmd_LiveBattle_Player_Answer),
    on<&T::OnAnswerTimeUp>(cmd_Answer_Time_Up),
    on<&T::On3SecRemaining>(cmd_Answer_Time_3SecRemaining),
    on<&T::OnOpenQuestionLeaveModal>(cmd_LiveBattle_LeaveQuestionModal_Open),
    on<&T::OnOpenRoomLeaveModal>(cmd_LiveBattle_LeaveRoomModal_Open),
    on<&T::OnQuestionRemain>(cmd_LiveBattle_Question_Remain),
    on<&T::OnUserRemainsInRoom>(cmd_LiveBattle_Room_Remain),
    on<&T::LiveBattleLeave>(cmd_LiveBattle_Leave),
    on<&T::LiveBattleAbort>(ScreenHUDSignals::AbortEarly),
    on<&T::OnOpenKickoutPopup>(cmd_LiveBattle_Kickout_Popup_Open),
    on<&T::OnAppWentInBackground>(WorkflowSignals::cmd_TheApp_InBackground),
    on<&T::WhenWSSDisconnected>(WebSocketSignals::cmd_WebSocket_Disconnected),
    on<&T::OnGotWelcomeAgain>(WebSocketSignals::cmd_WebSocket_Got_Welcome),
    on<&T::OnUserWillLogout>(LoginSignals::cmd_PreLogout))

void LiveBattleMissionPlayer::OnEnabled() { bus->Publish(ScreenHUDSignals::EnableAbort, true); }

// Where something else has cleared the screens, the room must not wait for the child.
void LiveBattleMissionPlayer::OnDisabled() {
    if (!std::exchange(roomManager->isLeaving, true)) {
        SendWssMessage("app_closed");
        bus->Publish(WebSocketSignals::cmd_WebSocket_State_Changed, false);
    }
    EndTransactions();
    bus->Publish(ScreenHUDSignals::EnableAbort, false);
    bus->Publish(NotificationSignals::cmd_Resume);
}

void LiveBattleMissionPlayer::SendWssMessage(std::string_view action, Json msg) {
    const Json message{{"action", action}, {"node_id", room->node_id}, {"msg", std::move(msg)}};
    bus->Publish(WebSocketSignals::cmd_Send, ToText(message));
}

// ---- a round ----

void LiveBattleMissionPlayer::StartMission(const Ref<RoomItemModel>& item) {
    if (!item) return;
    step = Step::Joining;
    isAway = isDialogUp = isReconnecting = false;
    roomManager->StopAllSfx();
    bus->Publish(AudioSignals::cmd_Sfx_Play, sfx_Quiz_Start_Joohoo);
    api->JoinRoom(*item);
}

void LiveBattleMissionPlayer::OnRoomReady(bool prepare) {
    if (!IsFollowing()) return;
    step = Step::Room;
    bus->Publish(TimeBarSignals::cmd_ApplyModel, TimeToAnswer(*room));
    const Ref<PlayerModel> child = room->currentPlayer();
    if (!child || child->state != State::Thinking) roomManager->isXpAbsorbed = true;

    const auto sayReady = Guarded(*this, [this] {
        if (IsFollowing()) SendWssMessage("client_ready");
    });
    playlist->PrefetchingEnabled = true;
    prepare && !playlist->IsEnd() ? playlist->PrepareCurrent(sayReady) : sayReady();
    ShowRoomScreen();
}

void LiveBattleMissionPlayer::ShowRoomScreen() {
    const Ref<Route> route = RouteTo(RoomModel::Type, room);
    if (screenRouter->RouteInstanceExists(*route)) return bus->Publish(ScreenStackSignals::cmd_BackTo, RoomModel::Type);
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
}

void LiveBattleMissionPlayer::OnLiveBattleStart(const Json& message) {
    const bool isBack = screenHUD->HasRunningTransaction(txn_WssGame_Session_Reconnect);
    if (!isBack && !screenHUD->HasRunningTransaction(txn_Join) && !screenHUD->HasRunningTransaction(txn_Passive_Join)) {
        metricManager->LogEvent({{"event_name", "live-battle-start-client-ignored"}});
        return logger->Error("LiveBattle Start Client received after transaction has been cancelled.");
    }
    if (step == Step::Joining) return;  // too early: another one follows when the app has said that it is ready

    const Ref<StartScreenModel> start = modelizer->Modelize<StartScreenModel>(message);
    metricManager->LogEvent({{"event_name", "live-battle-start-client"}});
    logger->Debug("LiveBattleMissionPlayer, SignalsWebSocket.cmd_LiveBattle_StartClient, screen={0}", start->screen);
    roomManager->WhenStartClientReceived(start->IsToLeaderboard());
    isReconnecting = false;
    const auto count = [bus = bus, isBack] {
        if (isBack) bus->Publish(AnalyticsSignals::cmd_LogEvent, LiveBattleStatStarted{"app_open"}.AsDictionary());
    };
    screenHUD->EndTransaction(count, {txn_Join, txn_WssGame_Session_Reconnect, txn_Passive_Join});
    bus->Publish(MissionSignals::cmd_live_battle_screen_push);
}

void LiveBattleMissionPlayer::OnLiveBattleEnd() {
    const auto request = Make<GETRequest>(urls->playerData);
    request->background = request->no_cache = true;
    dataManager->GET(request, nullptr);
}

void LiveBattleMissionPlayer::ShowCountdownScreen() {
    if (!IsFollowing() || step == Step::Joining || step == Step::Countdown) return;
    step = Step::Countdown;
    room->last_shown_question_index = -1;
    playlist->Flush();
    const std::string roomNode = room->node_id;
    room->Cleanup();
    room->node_id = roomNode;  // to ask for the next round, should its state get lost
    bus->Publish(AnalyticsSignals::cmd_LogEvent, LiveBattleStatNextRoundSeen().AsDictionary());
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, RouteTo(BaseRoomModel::Type, room));
    roomManager->ResetLeaderBoardUIState();
}

void LiveBattleMissionPlayer::OnCountDownScreenTimerDepleted() {
    if (!IsFollowing() || step != Step::Countdown) return;
    if (!isReconnecting) screenHUD->BeginTransaction(txn_Passive_Join, true);
    OnRoomReady(true);
    roomManager->RefreshUI();
}

// ---- a question ----

void LiveBattleMissionPlayer::OnShowQuestionWSSSignal(const Json& message) {
    if (!IsFollowing() || step == Step::Joining) return;
    modelizer->Modelize(*room, message);
    const bool wasAsked = step == Step::Question || step == Step::Result;
    if (wasAsked && !room->isDifferentQuestion()) return;
    if (room->current_question_index >= playlist->NumberOfQuestions()) return Rejoin();

    step = Step::Question;
    ShowRoomScreen();  // the last question may still lie above it
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, LiveBattleQuestionModel::Route());
    roomManager->ResetLeaderBoardUIState();
}

void LiveBattleMissionPlayer::ShowQuestion() {
    roomManager->isAnimating = false;
    playlist->GoToQuestion(room->current_question_index);
    const Ref<Mission::PlayItem> item = playlist->currentItem();
    if (!item) return;
    item->context->AskAgain();  // the server does so only when it has had no answer
    bus->Publish(MissionSignals::SHOW_QUESTION,
                 Mission::IMissionScreenModel{item->missionQuestionModel->data, item->context});

    SendWssMessage("show_question_done", {{"current_question_index", room->current_question_index}});
    room->answer_start_time = RunningTime();
    room->last_shown_question_index = room->current_question_index;
    bus->Publish(TimeBarSignals::cmd_AdjustClock,
                 LiveBattle_TimeBarUpdateModel{room->seconds_left, room->total_seconds});
    bus->DelayedPublish(cmd_LiveBattle_Question_ApplyQuestionNumberToHeader);
    bus->Publish(GameSignals::cmd_freeze_gun_unfreeze);
    bus->Publish(TimeBarSignals::cmd_NextTimeoutCounts);
}

void LiveBattleMissionPlayer::AnswerQuestion(const Ref<Mission::AnswerActionParameters>& given) {
    if (roomManager->isLeaving) return;
    const auto answer = Make<LiveBattleAnswerActionParameters>(*given);
    answer->round_id = room->current_round_id;
    answer->answer_time_in_ms = static_cast<int>((RunningTime() - room->answer_start_time).count());
    answer->question_index = room->last_shown_question_index;
    playlist->AnswerQuestion(answer->is_correct, false);
    api->AnswerQuestion(*answer, nullptr, [bus = bus] { bus->Publish(GameSignals::cmd_freeze_gun_unfreeze); });
    bus->Publish(TimeBarSignals::cmd_ClearDepleted);
}

void LiveBattleMissionPlayer::OnCurrentPlayerAnswered(const Json& message) {
    if (!AwaitsResult() || ValueAt<std::string>(message, "id") != room->current_player_id) return;
    const bool isQuestionThere = step == Step::Question && !playlist->IsEnd();
    const Ref<Mission::MissionContext> context = isQuestionThere ? playlist->currentItem()->context : nullptr;
    if (!context || !context->answered) return ShowResult(message);  // its time was up
    context->WhenShown(*this, [this, message, jackpot = room->coins] {
        if (!AwaitsResult()) return;
        if (room->coins != jackpot) room->coins -= ValueAt<int>(message, "delta_coins");  // these have yet to fly in
        ShowResult(message);
    });
}

void LiveBattleMissionPlayer::ShowResult(const Json& message) {
    const bool wasAsked = std::exchange(step, Step::Result) == Step::Question;
    const Ref<PlayerUpdateModel> update = roomManager->pm.Resolve();
    update->Fill(message);
    const bool isRight = update->answered_correct;
    logger->Debug("PROGRESS MANAGER: intercepting on current player update with id {0}", update->id);

    ShowRoomScreen();
    if (wasAsked) playlist->AnswerResponseReceived(message);  // else its files may still be awaited, to say "ready"
    roomManager->RefreshUI();
    bus->Publish(cmd_LiveBattle_Points_Updated, update);
    bus->Publish(AudioSignals::cmd_Sfx_Play, isRight ? sfx_Question_Answer_Correct : sfx_Question_Answer_Incorrect);
}

void LiveBattleMissionPlayer::OnAnswerTimeUp() {
    if (!IsFollowing() || step != Step::Question) return;
    bus->Publish(AudioSignals::cmd_Sfx_Play, sfx_Question_Time_Up);
    if (!playlist->IsEnd()) playlist->currentItem()->context->AnswerAndNext(false);
    OpenGenericModal(babel->GetText("Time is up!") + " " + babel->GetText("Are you there?"), cmd_LiveBattle_Room_Remain,
                     cmd_LiveBattle_LeaveModal_Leave, false);
}

void LiveBattleMissionPlayer::On3SecRemaining() {
    bus->Publish(AudioSignals::cmd_Sfx_Play, sfx_Question_Time_3SecRemaining);
}

}  // namespace Kelmo::App::LiveBattle
