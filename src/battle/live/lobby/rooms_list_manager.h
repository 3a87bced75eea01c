// Fetches the rooms, and follows their news for as long as the lobby is in sight.
#pragma once

#include "battle/live/lobby/room_list_model.h"
#include "core/config/url_configuration.h"
#include "net/data/data_manager.h"
#include "net/data/request_throttle.h"

namespace Kelmo::App::LiveBattle {

class RoomsListManager : public Object {
    DESCRIBED
public:
    RoomsListManager(Ref<Bus>, Ref<IModelizer>, Ref<RoomListModel>);

    void GetRooms();  // unless it has just done so
    void Reset();

private:
    void WhenScreenLoaded();
    void WhenGradeChanged();
    void OnRoomsListUIInitialized();
    void OnBattleStart();
    void Tell(std::string_view command, Ref<WebSocketAction> LobbyWssActions::*channel);

    const Ref<Bus> bus;
    const Ref<IModelizer> modelizer;
    const Ref<RoomListModel> list;
    Ref<IDataManager> dataManager;
    Ref<KelmoURLConfiguration> urls;

    RequestThrottle throttle{std::chrono::seconds(30)};
    bool isInBattle = false;  // which needs the websocket when the lobby no longer does
};

}  // namespace Kelmo::App::LiveBattle
