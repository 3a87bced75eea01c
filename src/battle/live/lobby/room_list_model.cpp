#include "battle/live/lobby/room_list_model.h"

#include "battle/live/room/live_signals.h"

namespace Kelmo::App::LiveBattle {

DESCRIBE(LobbyWssActions, json<&T::lobby, &T::detailed_lobby>())
DESCRIBE(RoomListModel,
    singleton(),
    inject<&T::bus, &T::modelizer>(),
    json<&T::rooms, &T::wss_actions>(),
    tells<&T::ProvideSpec>())

void RoomListModel::Clear() {
    visibleRooms = 0;
    wss_actions = nullptr;
    rooms.clear();
}

void RoomListModel::OnModelized(const Json&) {
    std::ranges::reverse(rooms);
    UpdateVisibleRooms();
}

void RoomListModel::OnAllModelized() { bus->Publish(SignalsLiveBattle::model_Initialize_Room_List_UI); }

Ref<RoomItemModel> RoomListModel::GetRoomById(const std::string& id) const {
    const auto found = std::ranges::find_if(rooms, [&](const Ref<RoomItemModel>& room) { return room->id == id; });
    return found == rooms.end() ? nullptr : *found;
}

void RoomListModel::TryAdd(const Ref<RoomItemModel>& room) {
    if (GetRoomById(room->id)) return;
    logger.Debug("Adding new room: {0}", room->ToString());
    rooms.insert(rooms.begin(), room);
}

void RoomListModel::TryDelete(const std::string& id) { std::erase(rooms, GetRoomById(id)); }

bool RoomListModel::UpdateVisibleRooms() {
    const int before = visibleRooms;
    int walked = 0, joinable = 0;
    for (const Ref<RoomItemModel>& room : rooms | std::views::reverse) {
        joinable += room->may_join;
        visibleRooms = std::max(visibleRooms, ++walked);
        if (joinable >= 2 && visibleRooms > 2) break;
    }
    return visibleRooms != before;
}

std::span<const Ref<RoomItemModel>> RoomListModel::Visible() const {
    return std::span(rooms).last(std::min<std::size_t>(visibleRooms, rooms.size()));
}

// ---- pushes ----

void RoomListModel::OnRoomAdded(const Json& message) {
    const Ref<RoomItemModel> room = modelizer->Modelize<RoomItemModel>(message);
    TryAdd(room);
    UpdateVisibleRooms();
    bus->Publish(SignalsLiveBattle::cmd_Update_Room_List_UI, room);
}

void RoomListModel::OnRoomUpdateRecieved(const Json& message) {
    const Ref<RoomItemModel> room = GetRoomById(ValueAt<std::string>(message, "id"));
    if (!room) return;
    modelizer->Modelize(*room, message);
    bus->Publish(SignalsLiveBattle::cmd_Update_Room_List_UI, UpdateVisibleRooms() ? nullptr : room);
}

void RoomListModel::OnRoomDeleted(const std::string& id) {
    TryDelete(id);
    UpdateVisibleRooms();
    bus->Publish(SignalsLiveBattle::cmd_Update_Room_List_UI, Ref<RoomItemModel>());
}

}  // namespace Kelmo::App::LiveBattle
