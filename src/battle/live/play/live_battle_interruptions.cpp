#include "battle/live/play/live_battle_mission_player.h"

#include "battle/live/room/live_signals.h"
#include "core/audio/audio_signals.h"
#include "core/signals/mission_signals.h"
#include "core/signals/screen_hud_signals.h"
#include "core/signals/websocket_signals.h"
#include "navigation/screen_stack_signals.h"
#include "ui/buttons/button_for.h"
#include "ui/modals/generic_modal.h"
#include "ui/modals/spoken_line.h"
#include "ui/skins/skin_model.h"

namespace Kelmo::App::LiveBattle {

using namespace SignalsLiveBattle;
using WebSocketAppSignals::txn_WssGame_Session_Reconnect;

// ---- dialogs ----

static Ref<ButtonModel> DialogButton(std::string text, const Command<>& command, std::string_view skin) {
    const auto button = ButtonFor(std::move(text), command);
    button->skin_code = skin;
    return button;
}

static Ref<GenericModalModel> SadChest(std::string header, std::vector<Ref<ButtonModel>> buttons) {
    const auto modal = Make<GenericModalModel>();
    modal->header = std::move(header);
    modal->buttons = std::move(buttons);
    modal->enableBackButton = false;
    modal->imageEnum = ImagesEnum::ChestCrying;
    return modal;
}

void LiveBattleMissionPlayer::OpenGenericModal(const std::string& header, const Command<>& stay, const Command<>& leave,
                                               bool skipMessage) {
    if (!skipMessage) {
        SendWssMessage("app_closed");
        isAway = true;
        EndTransactions();  // no start will come that could end them
    }
    isDialogUp = false;

    const auto modal = SadChest(header, {DialogButton(babel->GetText("Leave"), leave, SkinModel::SKIN_CTA_SECONDARY),
                                         DialogButton(babel->GetText("Resume"), stay, SkinModel::SKIN_CTA_ORANGE)});
    SpeakLine("leave", *node, *bus, *localeManager);
    const Ref<Route> route = modal->AsRoute("exit_liveBattle_modal");
    route->onComponentInstantiated = Guarded(*this, [this] { isDialogUp = isAway; });
    if (!screenRouter->GetCurrentScreen().As<GenericModalNautilo>())
        return bus->DelayedPublish(ScreenStackSignals::cmd_LoadScreen, route);
    bus->Publish(ScreenStackSignals::cmd_Back);
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
}

// The device's own key for "back" closes any dialog, and means that the child stays.
void LiveBattleMissionPlayer::OnUpdate(float) {
    if (isDialogUp && !roomManager->isLeaving && !screenRouter->GetCurrentScreen().As<GenericModalNautilo>())
        OnUserRemainsInRoom();
}

void LiveBattleMissionPlayer::OnOpenQuestionLeaveModal() {
    OpenGenericModal(babel->GetText("Are you sure you want to quit?"), cmd_LiveBattle_Question_Remain,
                     cmd_LiveBattle_Leave, true);
}

void LiveBattleMissionPlayer::OnOpenRoomLeaveModal() {
    OpenGenericModal(babel->GetText("Are you sure you want to quit?"), cmd_LiveBattle_Room_Remain, cmd_LiveBattle_Leave,
                     false);
}

void LiveBattleMissionPlayer::OnQuestionRemain() {
    bus->Publish(ScreenStackSignals::cmd_BackTo, LiveBattleQuestionModel::Type);
}

void LiveBattleMissionPlayer::OnUserRemainsInRoom() {
    isAway = isDialogUp = false;
    ShowRoomScreen();
    Rejoin();
}

// ---- leaving ----

// The lobby, which is seen next, says for itself that it needs the connection.
void LiveBattleMissionPlayer::WhenBack() {
    if (!roomManager->isLeaving) {
        api->OnRoomLeave(
            [bus = bus] { bus->Publish(cmd_LiveBattle_Start_ProvideRoomItemModel, Ref<RoomItemModel>()); });
        bus->Publish(WebSocketSignals::cmd_WebSocket_State_Changed, false);
    }
    EndTransactions();
    const std::string waitingMusic(SignalsLiveBattleAudio::sfx_EndScreen_Loop_Waiting_For_Players);
    bus->Publish(AudioSignals::cmd_Music_Switch, AudioSwitchModel{waitingMusic, "sfx://music/menu", 4});
}

void LiveBattleMissionPlayer::EndTransactions() {
    for (const char* key : {txn_Join, txn_Passive_Join, txn_Start, txn_WssGame_Session_Reconnect})
        screenHUD->EndTransactionIfContains(key);
}

void LiveBattleMissionPlayer::LiveBattleLeave() {
    WhenBack();
    bus->Publish(ScreenStackSignals::cmd_BackTo, RoomListScreenModel::Type);
    bus->Publish(MissionSignals::cmd_navigation_close);
}

void LiveBattleMissionPlayer::LiveBattleAbort() {
    if (!room->node_id.empty()) SendWssMessage("app_closed");
    api->OnJoinAPIAborted();
    LiveBattleLeave();
}

// The seat is the other device's now, so it is not given up.
void LiveBattleMissionPlayer::OnOpenKickoutPopup() {
    const Ref<PlayerModel> child = room->currentPlayer();
    const auto modal = SadChest({}, {DialogButton(babel->GetText("Exit game"), ScreenStackSignals::cmd_Back,
                                                  SkinModel::SKIN_CTA_ORANGE)});
    modal->content = babel->GetText(
        "User {0} just joined a battle on another device. You can only join one battle at the same time.",
        child ? child->display_name : "");
    roomManager->isLeaving = true;
    LiveBattleLeave();
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, modal->AsRoute("kickOut_liveBattle_modal"));
    bus->Publish(ScreenHUDSignals::SpinnerAbort);
}

// ---- the connection ----

void LiveBattleMissionPlayer::OnAppWentInBackground() {
    if (roomManager->isLeaving) return;
    pauseTime = Now();
    roomManager->queueManager->Clean();
    isReconnecting = true;
    screenHUD->BeginTransaction(txn_WssGame_Session_Reconnect, true);
}

void LiveBattleMissionPlayer::WhenWSSDisconnected() {
    if (!roomManager->isLeaving) screenHUD->BeginTransaction(txn_WssGame_Session_Reconnect, true);
}

void LiveBattleMissionPlayer::OnGotWelcomeAgain() {
    if (roomManager->isLeaving || room->node_id.empty())
        return screenHUD->EndTransactionIfContains(txn_WssGame_Session_Reconnect);

    if (const std::chrono::duration<double> pause = Now() - pauseTime; isReconnecting && pause > CLIENT_TIMEOUT) {
        logger->Debug("PauseTime: {0}", pause.count());
        roomManager->isLeaving = true;
        EndTransactions();
        OnLiveBattleEnd();  // for what it has won meanwhile
        return api->ResetStateAndExitBattle();
    }
    if (!isAway) return Rejoin();
    isReconnecting = false;
    EndTransactions();  // the dialog comes first
}

void LiveBattleMissionPlayer::Rejoin() {
    step = Step::Joining;
    screenHUD->BeginTransaction(txn_Passive_Join, true);
    api->JoinRoomPassive();
    logger->Debug("Send Reconnect Message");
    SendWssMessage("client_reconnect");
}

void LiveBattleMissionPlayer::OnUserWillLogout() { screenHUD->EndTransactionIfContains(txn_WssGame_Session_Reconnect); }

}  // namespace Kelmo::App::LiveBattle
