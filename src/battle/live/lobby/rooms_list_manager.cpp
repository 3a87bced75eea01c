#include "battle/live/lobby/rooms_list_manager.h"

#include "battle/live/room/live_signals.h"
#include "core/signals/user_signals.h"
#include "core/signals/websocket_signals.h"

namespace Kelmo::App::LiveBattle {

using namespace WebSocketSignals;

DESCRIBE(RoomsListManager,
    singleton(),
    constructor<T, Ref<Bus>, Ref<IModelizer>, Ref<RoomListModel>>(),
    inject<&T::dataManager, &T::urls>(),
    on<&T::WhenScreenLoaded>(UserSignals::model_CurrentUserChanged),
    on<&T::WhenGradeChanged>(UserSignals::cmd_GradeChanged),
    on<&T::OnRoomsListUIInitialized>(SignalsLiveBattle::cmd_Room_List_UI_Initialized,
                                     SignalsLiveBattle::cmd_LiveBattle_Room_Join_Aborted),
    on<&T::OnBattleStart>(SignalsLiveBattle::cmd_LiveBattle_Start))

RoomsListManager::RoomsListManager(Ref<Bus> bus, Ref<IModelizer> modelizer, Ref<RoomListModel> list)
    : bus(std::move(bus)), modelizer(std::move(modelizer)), list(std::move(list)) {
    this->bus->Register(*this);
}

void RoomsListManager::GetRooms() {
    if (!throttle.TryBegin()) return;
    const auto request = Make<GETRequest>(urls->liveBattleRooms);
    request->no_cache = true;
    request->onAbort = Guarded(*this, [this] { throttle.Reset(); });
    dataManager->GET<RoomListModel>(request, Guarded(*this, [this](const Ref<RoomListModel>&) { throttle.Succeed(); }));
}

// Another child has other rooms.
void RoomsListManager::WhenScreenLoaded() {
    modelizer->FlushCache<RoomItemModel>();
    list->Clear();
    throttle.Reset();
}

void RoomsListManager::WhenGradeChanged() {
    throttle.Reset();
    GetRooms();
}

// ---- the websocket ----

void RoomsListManager::Tell(std::string_view command, Ref<WebSocketAction> LobbyWssActions::*channel) {
    if (list->wss_actions && (*list->wss_actions).*channel) bus->Publish(command, (*list->wss_actions).*channel);
}

void RoomsListManager::OnRoomsListUIInitialized() {
    isInBattle = false;
    Tell(cmd_Subscribe, &LobbyWssActions::lobby);
    Tell(cmd_Subscribe, &LobbyWssActions::detailed_lobby);
    bus->Publish(cmd_WebSocket_State_Changed, true);
}

void RoomsListManager::OnBattleStart() {
    isInBattle = true;
    Tell(cmd_Unsubscribe, &LobbyWssActions::lobby);
    bus->Publish(cmd_WebSocket_State_Changed, true);
}

void RoomsListManager::Reset() {
    Tell(cmd_Unsubscribe, &LobbyWssActions::lobby);
    Tell(cmd_Unsubscribe, &LobbyWssActions::detailed_lobby);
    if (!isInBattle) bus->Publish(cmd_WebSocket_State_Changed, false);
}

}  // namespace Kelmo::App::LiveBattle
