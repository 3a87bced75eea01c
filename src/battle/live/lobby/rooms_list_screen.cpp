#include "battle/live/lobby/rooms_list_screen.h"

#include "battle/live/room/live_signals.h"
#include "battle/live/room/live_stats.h"
#include "core/audio/audio_signals.h"
#include "core/signals/analytics_signals.h"
#include "core/signals/notification_signals.h"
#include "core/signals/websocket_signals.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"
#include "ui/modals/generic_modal_model.h"

namespace Kelmo::App::LiveBattle {

using namespace SignalsLiveBattle;

DESCRIBE(RoomsListScreen,
    inject<&T::babel, &T::list, &T::manager, &T::screenHUD>(),
    child<&T::headerText>("HeaderText"), child<&T::tiles>("Rooms"),
    applies<&T::ApplyModel>(),
    on<&T::InitializeRoomListUI>(model_Initialize_Room_List_UI),
    on<&T::WhenRoomUpdated>(cmd_Update_Room_List_UI),
    on<&T::OnRoomAdded>(WebSocketAppSignals::cmd_LiveBattle_RoomItem),
    on<&T::OnRoomUpdateRecieved>(WebSocketAppSignals::cmd_LiveBattle_RoomItem_Update),
    on<&T::OnRoomDeleted>(WebSocketAppSignals::cmd_LiveBattle_RoomItem_Delete),
    on<&T::WhenRefused>(cmd_LiveBattle_Room_Join_Refused),
    on<&T::WhenSeatLost>(cmd_LiveBattle_Seat_Lost),
    on<&T::ShowInfo>(cmd_More_Info),
    on<&T::WhenConnectionGivenUp>(WebSocketSignals::cmd_WebSocket_GivenUp))

void RoomsListScreen::AfterAwake() {
    bus->Publish(cmd_LiveBattle_Workflow_enable, true);
    headerText->text = babel->GetText("Big live battle");
}

void RoomsListScreen::OnDestroyed() { bus->Publish(cmd_LiveBattle_Workflow_enable, false); }

void RoomsListScreen::ApplyModel(const Ref<RoomListScreenModel>&) {
    screenHUD->EndTransactionIfContains(txn_Rooms_List);
}

void RoomsListScreen::Refresh() {
    bus->Publish(AudioSignals::cmd_Music_BackToMenuMusic);
    InitializeRoomListUI();
}

void RoomsListScreen::InitializeRoomListUI() {
    const LiveBattleStatLobbySeen stat{static_cast<int>(list->rooms.size())};
    bus->Publish(AnalyticsSignals::cmd_LogEvent, stat.AsDictionary());
    bus->Publish(NotificationSignals::cmd_Resume);
    BuildTiles(list->Visible());
    bus->Publish(cmd_Room_List_UI_Initialized);
}

void RoomsListScreen::BuildTiles(std::span<const Ref<RoomItemModel>> rooms) {
    tiles->Ensure(rooms.size());
    for (std::size_t i = 0; i < rooms.size(); ++i) tiles->Resolve<LiveBattleRoomItem>(i)->ApplyModel(rooms[i]);
}

void RoomsListScreen::WhenRoomUpdated(const Ref<RoomItemModel>& room) {
    const std::span<const Ref<RoomItemModel>> shown = list->Visible();
    if (!room || shown.size() != tiles->Ensured) return BuildTiles(shown);
    for (std::size_t i = 0; i < shown.size(); ++i)
        if (shown[i] == room) tiles->Resolve<LiveBattleRoomItem>(i)->ApplyModel(room);
}

void RoomsListScreen::WhenRefused() {
    Explain(babel->GetText("Full"),
            babel->GetText("Somebody has just taken the last place in this room. Choose another one!"));
}

void RoomsListScreen::WhenSeatLost() {
    Explain(babel->GetText("Time is up!"),
            babel->GetText("You were away for too long, and the others have played on. Choose a room!"));
}

void RoomsListScreen::Explain(const std::string& header, const std::string& content) {
    const auto modal = Make<GenericModalModel>();
    modal->header = header;
    modal->imageEnum = ImagesEnum::ChestCrying;
    modal->content = content;
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, modal->AsRoute("no_seat_liveBattle_modal"));
}

// Without news of the rooms there is nothing to do here.
void RoomsListScreen::WhenConnectionGivenUp() { bus->Publish(ScreenStackSignals::cmd_Back); }

void RoomsListScreen::ShowInfo() {
    const auto modal = Make<GenericModalModel>();
    modal->header = babel->GetText("Live Battle");
    modal->imageEnum = ImagesEnum::Chest;
    modal->content = babel->GetText(
        "Live Battle is a fun game where you compete against other players of your grade. You play rounds of 5 "
        "questions of each time a different subject. At the end of the round, the player with the most XP wins. Good "
        "luck and have fun!");
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, modal->AsRoute("info_liveBattle_modal"));
}

}  // namespace Kelmo::App::LiveBattle
