// The rooms that a child may choose from, as the server has listed them and as it has told of them since.
#pragma once

#include "battle/live/room/room_models.h"
#include "net/data/data_model.h"

namespace Kelmo::App::LiveBattle {

class LobbyWssActions : public Object {
    DESCRIBED
public:
    Ref<WebSocketAction> lobby, detailed_lobby;
};

class RoomListModel : public Object, public IDataModel {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("LiveBattleRooms"); }

    void Clear();
    Ref<RoomItemModel> GetRoomById(const std::string& id) const;  // null when there is none
    void TryAdd(const Ref<RoomItemModel>&);
    void TryDelete(const std::string& id);
    bool UpdateVisibleRooms();  // whether there are more of them now
    std::span<const Ref<RoomItemModel>> Visible() const;

    void OnRoomAdded(const Json&);
    void OnRoomUpdateRecieved(const Json&);
    void OnRoomDeleted(const std::string& id);

    std::vector<Ref<RoomItemModel>> rooms;  // the server's first one is the last
    Ref<LobbyWssActions> wss_actions;
    int visibleRooms = 0;  // from the end: at least three, and two that can be joined

private:
    void OnBeforeModelize() override { Clear(); }
    void OnModelized(const Json&) override;
    void OnAllModelized() override;

    SmartLogger& logger = SmartLogger::GetLogger<RoomListModel>();
    Ref<Bus> bus;
    Ref<IModelizer> modelizer;
};

}  // namespace Kelmo::App::LiveBattle
