// The lobby: the rooms to choose from. The live battle is switched on for as long as it exists.
#pragma once

#include "battle/live/lobby/room_tile.h"
#include "battle/live/lobby/rooms_list_manager.h"
#include "core/builders/list_builder.h"
#include "navigation/screen_interfaces.h"
#include "net/hud/screen_hud.h"

namespace Kelmo::App::LiveBattle {

class RoomsListScreen : public RouteScreen, public IRefresh, public IScreenAppResume {
    DESCRIBED
public:
    void ApplyModel(const Ref<RoomListScreenModel>&);
    void ApplyModelForTests(const std::vector<Ref<RoomItemModel>>& rooms) { BuildTiles(rooms); }
    void Refresh() override;
    void OnAppResume() override { manager->GetRooms(); }

private:
    void AfterAwake() override;
    void OnEnabled() override { BuildTiles(list->Visible()); }
    void OnDisabled() override { manager->Reset(); }
    void OnDestroyed() override;

    void InitializeRoomListUI();
    void BuildTiles(std::span<const Ref<RoomItemModel>>);
    void WhenRoomUpdated(const Ref<RoomItemModel>&);  // null stands for all of them
    void OnRoomAdded(const Json& room) { list->OnRoomAdded(room); }
    void OnRoomUpdateRecieved(const Json& room) { list->OnRoomUpdateRecieved(room); }
    void OnRoomDeleted(const std::string& id) { list->OnRoomDeleted(id); }
    void WhenRefused();   // by a room that has just filled up
    void WhenSeatLost();  // to a long pause
    void Explain(const std::string& header, const std::string& content);
    void ShowInfo();
    void WhenConnectionGivenUp();

    Ref<Babel> babel;
    Ref<RoomListModel> list;
    Ref<RoomsListManager> manager;
    Ref<ScreenHUD> screenHUD;

    Ref<Text> headerText;
    Ref<ListBuilder> tiles;
};

}  // namespace Kelmo::App::LiveBattle
