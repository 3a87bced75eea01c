#include "battle/live/room/live_battle_api.h"

#include "battle/live/room/live_signals.h"
#include "battle/live/room/live_stats.h"
#include "core/signals/analytics_signals.h"
#include "core/signals/screen_hud_signals.h"
#include "core/signals/websocket_signals.h"
#include "mission/question/preprocess.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo::App::LiveBattle {

using namespace SignalsLiveBattle;

DESCRIBE(LiveBattleAPI,
    singleton(),
    constructor<T, Ref<Bus>, Ref<ScreenHUD>, Ref<IConfiguration>, Ref<IModelizer>, Ref<RoomModel>, Ref<RoomManager>,
                Named<Ref<Mission::MissionPlaylist>, playlistName>>(),
    inject<&T::dataManager, &T::metricManager>(),
    inject<&T::apiService>("SafestOAuth2"),
    json<&T::current_player_id, &T::leave, &T::answer_question>(),
    on<&T::OnWssRoomStateReceived>(WebSocketAppSignals::cmd_LiveBattle_Room),
    on<&T::OnKickedOut>(WebSocketAppSignals::cmd_LiveBattle_Room_KickedOut),
    on<&T::OnRoomLeaveSignalReceived>(cmd_LiveBattle_LeaveModal_Leave),
    on<&T::OnRoomKickoutExitClicked>(cmd_LiveBattle_Kickout_Exit_Click))

LiveBattleAPI::LiveBattleAPI(Ref<Bus> bus, Ref<ScreenHUD> hud, Ref<IConfiguration> config, Ref<IModelizer> modelizer,
                             Ref<RoomModel> room, Ref<RoomManager> manager, Ref<Mission::MissionPlaylist> playlist)
    : bus(std::move(bus)), screenHUD(std::move(hud)), config(std::move(config)), modelizer(std::move(modelizer)),
      room(std::move(room)), roomManager(std::move(manager)), playlist(std::move(playlist)) {
    this->bus->Register(*this);
}

// ---- joining ----

void LiveBattleAPI::JoinRoom(const RoomItemModel& item) {
    hasJoinReply = hasQuestions = isRejoining = false;
    shouldPrepare = true;
    leave = nullptr;
    room->lastMissionUrl.clear();
    room->last_shown_question_index = -1;
    metricManager->LogEvent({{"event_name", "live-battle-join"}});

    const auto offerWayOut = [bus = bus] { bus->Publish(ScreenHUDSignals::AbortDialogShow); };
    screenHUD->BeginTransaction(txn_Join, false, 5, offerWayOut).OnAbort(Guarded(*this, [this] {
        OnJoinAPIAborted();
    }));

    const auto request = Make<POSTRequest>(item.join);
    request->postParameters["client_socket_id"] = config->DeviceId_b64();
    request->onSuccess = Guarded(*this, [this](Json& reply) { OnJoinAPIResponseReceived(reply); });
    request->onError = Guarded(*this, [this](int, const Json&) {  // the last seat has just been taken
        screenHUD->EndTransactionIfContains(txn_Join);
        OnJoinAPIAborted();
        bus->Publish(cmd_LiveBattle_Room_Join_Refused);
    });
    dataManager->POST(request);
}

void LiveBattleAPI::OnJoinAPIResponseReceived(const Json& reply) {
    hasJoinReply = true;
    modelizer->Modelize(*this, reply);
    room->current_player_id = current_player_id;
    room->node_id = ValueAt(reply, "node_id", room->node_id);  // to ask for the state, should it get lost
    bus->Publish(model_Current_Player_Id, current_player_id);
    TryStartRoomCallback();
}

void LiveBattleAPI::JoinRoomPassive() {
    hasQuestions = false;
    shouldPrepare = hasJoinReply = isRejoining = true;
    metricManager->LogEvent({{"event_name", "live-battle-join-passive"}});
}

void LiveBattleAPI::OnJoinAPIAborted() {
    if (std::exchange(roomManager->isLeaving, true)) return;
    bus->Publish(WebSocketSignals::cmd_WebSocket_State_Changed, false);
    bus->Publish(cmd_LiveBattle_Start_ProvideRoomItemModel, Ref<RoomItemModel>());
    bus->Publish(cmd_LiveBattle_Room_Join_Aborted);
    metricManager->LogEvent({{"event_name", "live-battle-aborted"}});
}

// ---- the state of the room ----

void LiveBattleAPI::OnWssRoomStateReceived(Json message) {
    logger.Debug("OnWssRoomStateReceived");
    if (roomManager->isLeaving) return;
    message["players_json"] = ValueAt<Json>(message, "players", Json::array());
    message.erase("players");
    modelizer->Modelize(*room, message);
    metricManager->LogEvent({{"event_name", "live-battle-room-state"},
                             {"is_different_mission", FormatText("{0}", room->isDifferentMission())},
                             {"is_different_question", FormatText("{0}", room->isDifferentQuestion())}});
    if (std::exchange(isRejoining, false)) {
        roomManager->ResetLeaderBoardUIState();
        room->players.Clear();
    }
    bus->Publish(WebSocketAppSignals::cmd_LiveBattle_Room_Joined, modelizer->Modelize<RoomModelLite>(message));
    room->isDifferentMission() ? LandOnDifferentMission() : LandOnSameMission();
    bus->Publish(cmd_Update_Room_UI);
}

void LiveBattleAPI::LandOnDifferentMission() {
    logger.Debug("Landing on different mission");
    if (room->IsAtItsEnd()) {
        hasQuestions = true;
        shouldPrepare = false;
        return TryStartRoomCallback();
    }
    const auto take = Guarded(*this, [this, asked = room->mission_url](Json& reply) {
        if (!roomManager->isLeaving && asked == room->mission_url) OnQuestionsReceived(reply);
    });
    apiService->GET(room->mission_url, take, nullptr);
}

void LiveBattleAPI::LandOnSameMission() {
    if (room->isDifferentQuestion()) {
        logger.Debug("Landing on different question: prev {0}, current {1}", room->last_shown_question_index,
                     room->current_question_index);
        playlist->GoToQuestion(room->current_question_index);
    } else {
        logger.Debug("Landing on same question");
        shouldPrepare = false;
    }
    hasQuestions = true;
    TryStartRoomCallback();
}

void LiveBattleAPI::OnQuestionsReceived(Json& reply) {
    logger.Debug("Get questions resp.");
    if (ValueAt<Json>(reply, "questions").empty()) return;
    Mission::Preprocess::PreprocessQuestions(reply);
    playlist->PrefetchingEnabled = true;
    playlist->Init(reply, room->current_question_index, true);
    hasQuestions = true;
    TryStartRoomCallback();
}

void LiveBattleAPI::TryStartRoomCallback() {
    logger.Debug("StartRoomCallback -- QuestionsReceived: {0}, JoinResponseReceived: {1}", hasQuestions, hasJoinReply);
    if (!hasQuestions || !hasJoinReply) return;
    room->lastMissionUrl = room->mission_url;
    hasQuestions = hasJoinReply = false;
    bus->Publish(cmd_LiveBattle_Room_Ready, shouldPrepare && !playlist->IsEnd());
}

void LiveBattleAPI::AnswerQuestion(const LiveBattleAnswerActionParameters& answer, ApiSuccess onSuccess,
                                   std::function<void()> onAbort) {
    const auto request = Make<POSTRequest>(answer_question);
    request->background = true;
    answer.UpdateDictionaryWithParams(request->postParameters);
    request->onSuccess = std::move(onSuccess);
    request->onAbort = std::move(onAbort);
    request->onError = Guarded(*this, [this](int, const Json&) { OnKickedOut(); });  // its seat is gone
    dataManager->POST(request);
}

// ---- leaving ----

void LiveBattleAPI::OnRoomLeave(std::function<void()> onSuccess) {
    const LiveBattleStatStopClicked stat{room->subject_code, room->players_count, room->PlaceOfCurrentPlayer()};
    bus->Publish(AnalyticsSignals::cmd_LogEvent, stat.AsDictionary());
    roomManager->isLeaving = true;
    roomManager->isAnimating = false;

    const auto goOn = [onSuccess, playlist = playlist] {
        onSuccess();
        playlist->Flush();
    };
    if (!leave) return goOn();
    const auto request = Make<POSTRequest>(leave);
    request->onSuccess = [goOn](Json&) { goOn(); };
    request->onAbort = goOn;  // the server frees the seat by itself
    dataManager->POST(request);
}

void LiveBattleAPI::OnRoomLeaveSignalReceived() {
    roomManager->StopAllSfx();
    OnRoomLeave(Guarded(*this, [this] { ResetStateAndExitBattle(); }));
}

void LiveBattleAPI::OnKickedOut() {
    if (std::exchange(roomManager->isLeaving, true)) return;
    for (const char* key : {WebSocketAppSignals::txn_WssGame_Session_Reconnect, txn_Passive_Join, txn_Join})
        screenHUD->EndTransactionIfContains(key);
    ResetStateAndExitBattle();
    bus->DelayedPublish(cmd_LiveBattle_Seat_Lost);  // the lobby can say so once it is in sight
}

void LiveBattleAPI::OnRoomKickoutExitClicked() {
    roomManager->isLeaving = true;
    roomManager->StopAllSfx();
    ResetStateAndExitBattle();
}

void LiveBattleAPI::ResetStateAndExitBattle() {
    bus->Publish(cmd_LiveBattle_Start_ProvideRoomItemModel, Ref<RoomItemModel>());
    bus->Publish(cmd_LiveBattle_LeaveModal_Leave_Completed);
    bus->Publish(WebSocketSignals::cmd_WebSocket_State_Changed, false);
    bus->Publish(ScreenStackSignals::cmd_BackTo, RoomListScreenModel::Type);
}

}  // namespace Kelmo::App::LiveBattle
