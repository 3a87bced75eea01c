#include "battle/live/room/room_manager.h"

#include "battle/live/room/live_signals.h"
#include "battle/live/room/live_stats.h"
#include "core/audio/audio_signals.h"
#include "core/signals/analytics_signals.h"
#include "core/signals/home_signals.h"
#include "core/signals/login_signals.h"
#include "core/signals/websocket_signals.h"

namespace Kelmo::App::LiveBattle {

using namespace SignalsLiveBattle;
using namespace SignalsLiveBattleAudio;
using namespace WebSocketAppSignals;

DESCRIBE(RoomManager,
    singleton(),
    constructor<T, Ref<Bus>, Ref<WssQueueScheduler>, Ref<IModelizer>, Ref<RoomModel>>(),
    inject<&T::routines>(),
    on<&T::OnRoomEnter>(cmd_LiveBattle_Start),
    on<&T::FlushRoomModel>(LoginSignals::cmd_PreLogout),
    on<&T::WhenJoinedRoomWSSResponse>(cmd_LiveBattle_Room_Joined),
    on<&T::OnRoomUpdate>(cmd_LiveBattle_Room_Update),
    on<&T::OnRoomTimerUpdate>(cmd_LiveBattle_Timer_Update),
    on<&T::OnShowQuestionWSSSignalRecieved>(cmd_LiveBattle_Room_ShowQuestion),
    on<&T::OnPlayerAdded>(cmd_LiveBattle_Player_Add),
    on<&T::OnPlayerUpdated>(cmd_LiveBattle_Player_Update),
    on<&T::OnPlayerDeleted>(cmd_LiveBattle_Player_Delete),
    on<&T::OnPlayerAnswered>(cmd_LiveBattle_Player_Answer),
    on<&T::OnCurrentPlayerUpdated>(cmd_LiveBattle_Current_Player_Update),
    on<&T::OnAllPlayersAnswered>(cmd_LiveBattle_Room_All_Answered),
    on<&T::ItemHandled>(cmd_Player_Updated_Sequence_Ended, cmd_Player_Added_Sequence_Ended,
                        cmd_Player_Deleted_Sequence_Ended),
    on<&T::OnPlayerRewards>(cmd_LiveBattle_Room_Rewards),
    on<&T::OnPlayerRewardsSequenceEnded>(cmd_LiveBattle_Coinshower_End_UI))

static void PauseWaitingMusic(Bus& bus) {
    bus.Publish(AudioSignals::cmd_Music_Pause,
                AudioPauseModel{std::string(sfx_EndScreen_Loop_Waiting_For_Players), true});
}

RoomManager::RoomManager(Ref<Bus> bus, Ref<WssQueueScheduler> queue, Ref<IModelizer> modelizer, Ref<RoomModel> room)
    : queueManager(std::move(queue)), bus(std::move(bus)), modelizer(std::move(modelizer)), room(std::move(room)) {
    this->bus->Register(*this);
}

// ---- the room ----

void RoomManager::OnRoomEnter(const Ref<RoomItemModel>& item) {
    const LiveBattleStatJoinClicked stat{item->subject_code, item->players_count, item->coins};
    bus->Publish(AnalyticsSignals::cmd_LogEvent, stat.AsDictionary());
    room->Cleanup();
    queueManager->Clean();
    rewards.reset();
    room->id = item->id;
    isLeaving = false;
    bus->Publish(cmd_LiveBattle_Start_ProvideRoomItemModel, item);
}

void RoomManager::FlushRoomModel() {
    isLeaving = true;
    room->Cleanup();
}

void RoomManager::WhenJoinedRoomWSSResponse(const Ref<RoomModelLite>& lite) {
    for (const Ref<PlayerModel>& player : lite->players_json) room->TryAddPlayer(player);
    room->SortPlayers();
    isAnimating = true;
    bus->Publish(HomeSignals::cmd_flush);
    bus->Publish(room->isDifferentMission() ? cmd_Initialize_Room_UI : cmd_Update_Room_UI);
    bus->Publish(AudioSignals::cmd_Music_Play, sfx_EndScreen_Loop_Waiting_For_Players);
}

void RoomManager::OnRoomUpdate(const Json& message) {
    modelizer->Modelize(*room, message);
    if (isAnimating) bus->Publish(cmd_Room_UI_Header_Update);
}

void RoomManager::OnRoomTimerUpdate(const Json& message) {
    modelizer->Modelize(*room, message);
    const LiveBattle_TimeBarUpdateModel timer{ValueAt<float>(message, "seconds_left"),
                                              ValueAt<float>(message, "total_seconds"),
                                              ValueAt<bool>(message, "show_question_timer")};
    if (!timer.show_question_timer) bus->Publish(TimeBarSignals::cmd_AdjustClock, timer);
}

void RoomManager::OnShowQuestionWSSSignalRecieved(const Json& message) {
    if (ValueAt<std::string>(message, "id") == room->id) modelizer->Modelize(*room, message);
}

void RoomManager::WhenStartClientReceived(bool toLeaderBoard) {
    if (toLeaderBoard) return queueManager->ProcessIfAny();
    isAnimating = false;
    queueManager->Clean();
}

void RoomManager::ResetLeaderBoardUIState() {
    isAnimating = allAnswered = isXpAbsorbed = false;
    rewards.reset();
    for (const Ref<PlayerModel>& player : room->players) {
        player->state = State::Thinking;
        player->is_first = false;
    }
    PauseWaitingMusic(*bus);
    queueManager->Clean();
}

void RoomManager::RefreshUI() {
    isAnimating = true;
    room->SortPlayers();
    bus->Publish(cmd_Refresh_UI);
}

void RoomManager::StopAllSfx() {
    PauseWaitingMusic(*bus);
    bus->Publish(AudioSignals::cmd_Sfx_Stop, sfx_EndScreen_Party);
    bus->Publish(AudioSignals::cmd_Sfx_Stop, sfx_EndScreen_Jackpot_Coins_Shower);
}

// ---- players ----

// Those who came with the room's state are other objects than the ones kept by id.
Ref<PlayerModel> RoomManager::FillPlayer(const Json& message) {
    const Ref<PlayerModel> keyed = modelizer->Modelize<PlayerModel>(message), listed = room->TryGetPlayer(keyed->id);
    if (!listed) return keyed;
    modelizer->Modelize(*listed, message);
    room->SortPlayers();
    return listed;
}

void RoomManager::OnPlayerAdded(const Json& message) {
    const Ref<PlayerModel> player = FillPlayer(message);
    const bool isNew = room->TryAddPlayer(player);
    if (!isAnimating) return;
    isNew ? queueManager->Enqueue(false, cmd_Player_Added_UI, player) : bus->Publish(cmd_Player_Updated_UI, player);
}

void RoomManager::OnPlayerUpdated(const Json& message) {
    const Ref<PlayerModel> player = FillPlayer(message);
    if (isAnimating) bus->Publish(cmd_Player_Updated_UI, player);
}

void RoomManager::OnPlayerDeleted(const std::string& id) {
    const Ref<PlayerModel> player = room->TryGetPlayer(id);
    if (!player)
        return logger.Warning("We could not delete the player, because the id is not present in cache id: {0}", id);
    player->coins = 0;
    if (id == room->current_player_id && !isLeaving) return bus->Publish(cmd_LiveBattle_Kickout_Popup_Open);
    room->TryDeletePlayer(id);
    if (isAnimating) queueManager->Enqueue(false, cmd_Player_Deleted_UI, player);
}

// ---- answers ----

// The child's own comes by way of the XP cloud.
void RoomManager::OnPlayerAnswered(const Json& message) {
    if (ValueAt<std::string>(message, "id") == room->current_player_id) {
        if (!isXpAbsorbed) return;
        logger.Debug("OwnAnswer-handled-from-answer-msg");
    }
    const Ref<PlayerUpdateModel> update = pm.Resolve();
    update->Fill(message);
    if (!HasArrivedBefore(*update)) HandlePlayerUpdateModel(*update, false);
    pm.Release(update);
}

bool RoomManager::HasArrivedBefore(const PlayerUpdateModel& update) const {
    const Ref<PlayerModel> player = room->TryGetPlayer(update.id);
    return player && player->state == update.NewState() && player->points == update.points;
}

void RoomManager::OnCurrentPlayerUpdated(const Ref<PlayerUpdateModel>& update) {
    if (!isLeaving) bus->Publish(AudioSignals::cmd_Music_Play, sfx_EndScreen_Loop_Waiting_For_Players);
    isXpAbsorbed = true;
    HandlePlayerUpdateModel(*update, true);
    pm.Release(update);
    if (rewards) ProcessPlayersRewards();
}

void RoomManager::HandlePlayerUpdateModel(const PlayerUpdateModel& update, bool asFirst) {
    const Ref<PlayerModel> player = room->TryGetPlayer(update.id);
    if (!player) return logger.Warning("OnPlayerUpdated: Player {0} not found in list of players", update.id);
    room->TryDeletePlayer(update.id);
    player->Update(update);
    room->TryAddPlayer(player);

    using namespace JackpotSignals;
    bus->Publish(isAnimating ? cmd_Jackpot_Coins_Add_With_Animation : cmd_Jackpot_Coins_Add_Model,
                 JackpotUpdateModel{.delta_coins = update.delta_coins});
    if (!isAnimating) return;
    if (!player->IsDisconnected()) return queueManager->Enqueue(asFirst, cmd_Player_Updated_Animate_UI, player);
    if (asFirst) queueManager->ProcessIfAny();  // or the rewards would wait for ever
}

void RoomManager::OnAllPlayersAnswered() {
    allAnswered = true;
    MoveToNextQuestionIfPossible();
}

void RoomManager::ItemHandled() {
    queueManager->Consume();
    MoveToNextQuestionIfPossible();
}

// The question itself comes when the server says so.
void RoomManager::MoveToNextQuestionIfPossible() {
    if (!allAnswered || !queueManager->IsEmpty() || !isXpAbsorbed) return;
    logger.Debug("MoveToNextQuestionIfPossible");
    bus->Publish(cmd_Room_List_Time_Up);
}

// ---- rewards ----

void RoomManager::OnPlayerRewards(const Json& message) {
    rewards = message;
    if (isXpAbsorbed) ProcessPlayersRewards();
}

void RoomManager::ProcessPlayersRewards() {
    logger.Debug("Processing player rewards");
    const Json entries = ValueAt<Json>(*std::exchange(rewards, std::nullopt), "players");
    if (entries.is_array()) {
        for (const Ref<PlayerModel>& player : room->players) player->coins = 0;
        for (const Json& entry : entries) FillPlayer(entry);
    }
    queueManager->Enqueue(false, cmd_LiveBattle_End);
}

static Routine EndShowerSoon(Ref<Bus> bus) {
    co_await Seconds(1);
    bus->Publish(cmd_LiveBattle_Coinshower_End);
    PauseWaitingMusic(*bus);
}

void RoomManager::OnPlayerRewardsSequenceEnded() {
    queueManager->Consume();
    isXpAbsorbed = allAnswered = false;
    routines->StartRoutine(EndShowerSoon(bus));
}

}  // namespace Kelmo::App::LiveBattle
