#include "battle/live/header/live_header.h"
#include "battle/live/launch_pad/launch_pad.h"
#include "battle/live/leaderboard/jackpot.h"
#include "battle/live/leaderboard/player_tile.h"
#include "battle/live/lobby/room_tile.h"
#include "battle/live/lobby/rooms_list_screen.h"
#include "battle/live/play/countdown_screen.h"
#include "battle/live/room/live_signals.h"
#include "core/signals/websocket_signals.h"
#include "tools/testers/case_data.h"
#include "tools/testers/testers.h"
#include "ui/buttons/action_button.h"

namespace Kelmo::TDD {

namespace Live = App::LiveBattle;

class ux_Jackpot : public ComponentTesterV2 {
    DESCRIBED

    void OnStarted() override {
        Slot<ActionButton>("showerButton").ApplyModel(ButtonOf("shower", "cmd://jackpot/coin-shower"));
        Slot<ActionButton>("showerOffButton").ApplyModel(ButtonOf("Off", "cmd://jackpot/coin-shower/off"));
    }

    void ApplyModel(const Json& data) {
        Subject<Live::Jackpot>().ApplyModel({ValueAt(data, "coins", 0), ValueAt(data, "delta_coins", 0)});
    }

    void WhenCoinsCome(const Live::JackpotUpdateModel& model) { Subject<Live::Jackpot>().ApplyDeltaModel(model); }
};

DESCRIBE(ux_Jackpot, extends<ComponentTesterV2>(), action<&T::ApplyModel>(),
         on<&T::WhenCoinsCome>(WebSocketAppSignals::cmd_LiveBattle_Room_Coins))

// Of the websocket's message that the case imitates.
static bool HasMessageType(const Json& data) {
    if (!data.contains("type")) Console::Write({ConsoleKind::Error, "No type parameter found"});
    return data.contains("type");
}

static void ApplyLaunchPad(Tester& tester, const Json& data) {
    if (!HasMessageType(data)) return;
    Live::LaunchPadLiveBattle& pad = tester.Subject<Live::LaunchPadLiveBattle>();
    if (data["type"] == "LaunchPad_Update")
        return pad.ApplyModelOnPlayerUpdate(tester.Modelize<Live::LaunchPadLiveBattleModelPlayerUpdate>(data));
    const auto reward = tester.Modelize<Live::LaunchPadLiveBattleModelPlayerRewarded>(data);
    reward->avatar = tester.CachedImage(reward->winner_avatar_url);
    pad.ApplyModelOnPlayerRewarded(reward);
}

static void ApplyRooms(Tester& tester, const Json& data) {
    tester.Subject<Live::RoomsListScreen>().ApplyModelForTests(tester.Modelize<Live::RoomListModel>(data)->rooms);
}

static void ApplyRoomTile(Tester& tester, const Json& data) {
    Applies<Live::LiveBattleRoomItem, Live::RoomItemModel>(tester, data);
    tester.Subject<Live::LiveBattleRoomItem>().ResetImageRotation();
}

static void ApplyCountDown(Tester& tester, const Json& data) {
    Applies<Live::LiveBattle_CountDown, Live::RoomItemModel>(tester, data);
    tester.Subject<Live::LiveBattle_CountDown>().ResetImageRotationForTest();
}

static void ApplyLiveHeader(Tester& tester, const Json& data) {
    tester.Subject<Live::LiveBattle_MissionHeader>().ApplyModel(
        {TextAt(data, "header"), Live::SignalsLiveBattle::cmd_LiveBattle_LeaveRoomModal_Open});
}

static void ApplyLivePlayer(Tester& tester, const Json& data) {
    if (!HasMessageType(data)) return;
    Applies<Live::LiveBattlePlayer, Live::PlayerModel>(tester, data);
    if (data["type"] == "LiveBattleItem_Update")
        tester.Subject<Live::LiveBattlePlayer>().display->SetPoints(100, 100, false);
}

TesterTable LiveBattleTesters() {
    return {"live_battles", {
        {"ux_LiveBattleLaunchpad", InColumn("launch_pad", 1008), ApplyLaunchPad},
        {"ux_LiveBattleRoom", "rooms_list_screen", ApplyRooms},
        {"ux_RoomList_Screen", "rooms_list_screen", ApplyRooms},
        TesterRow{"ux_Segmented_LiveBattleRoomItem", InColumn("room_tile", 984), ApplyRoomTile}.Segmented(),
        {"ux_LiveBattle_CountDown", "countdown_screen", ApplyCountDown},
        {"ux_LiveBattle_MissionHeader", "live_header", ApplyLiveHeader},
        {"ux_LiveBattlePlayerItem", InColumn("player_tile"), ApplyLivePlayer},
        OwnClass("ux_Jackpot", "size=0\njackpot: jackpot\nshowerButton: action_button position=-180,-480\n"
                               "showerOffButton: action_button position=180,-480"),
    }};
}

}  // namespace Kelmo::TDD
