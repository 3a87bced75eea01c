#include "battle/splash/data/opponents_manager.h"

#include "battle/splash/data/battle_notices.h"
#include "core/signals/battle_signals.h"
#include "core/signals/login_signals.h"
#include "core/signals/user_signals.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo::App::SplashBattle {

using namespace BattleSignals;

DESCRIBE(OpponentsManager,
    singleton(),
    constructor<T, Ref<Bus>, Ref<IModelizer>, Ref<StudentSplashBattlesModel>, Ref<SplashBattleState>, Ref<ScreenHUD>>(),
    inject<&T::dataManager, &T::api, &T::screenRouter, &T::babel>(),
    on<&T::WhenUserChanged>(UserSignals::model_CurrentUserChanged),
    on<&T::WhenLoggedOut>(LoginSignals::cmd_Logout),
    on<&T::OnBattleTileClicked>(cmd_BattleTile_Clicked),
    on<&T::StartBattle>(cmd_Battle_Challenge, cmd_Battle_Accept, cmd_Battle_Resume),
    on<&T::CompletedChallenge>(cmd_Battle_Completed))

OpponentsManager::OpponentsManager(Ref<Bus> bus, Ref<IModelizer> modelizer, Ref<StudentSplashBattlesModel> list,
                                   Ref<SplashBattleState> state, Ref<ScreenHUD> hud)
    : bus(std::move(bus)), modelizer(std::move(modelizer)), list(std::move(list)), state(std::move(state)),
      screenHUD(std::move(hud)) {
    this->bus->Register(*this);
}

void OpponentsManager::WhenUserChanged(const Ref<BaseUser>& next) {
    WhenLoggedOut();
    user = next;
    if (user) state->SetHomePlayer(*user);
}

// The next user must not find an empty list because the last one has just had its own.
void OpponentsManager::WhenLoggedOut() {
    list->Clear();
    modelizer->FlushCache<BattleItemModel>();
    throttle.Reset();
}

void OpponentsManager::GetOpponents() {
    if (!throttle.TryBegin()) return;
    const auto request = Make<GETRequest>("/v3/game/splash-battle");
    request->no_cache = true;
    request->onAbort = Guarded(*this, [this] { throttle.Reset(); });
    dataManager->GET<StudentSplashBattlesModel>(
        request, Guarded(*this, [this](const Ref<StudentSplashBattlesModel>&) { throttle.Succeed(); }));
}

// ---- the popup ----

void OpponentsManager::OnBattleTileClicked(const Ref<BattleItemModel>& item) {
    bus->Publish(model_BattleItem, item);
    bus->Publish(cmd_BattleItem_Popup_Show, item);
}

void OpponentsManager::ClosePopup() {
    const Ref<Route> top = screenRouter->CurrentRoute();
    if (top && top->route->href_type == BattleItemModel::Type) screenRouter->PopScreen();
}

// ---- a turn ----

void OpponentsManager::StartBattle(const Ref<BattleItemModel>& item) {
    if (screenHUD->HasRunningTransaction(txn_Prefetch_Question)) return;
    if (user) state->SetHomePlayer(*user);  // it may have another avatar by now
    state->SetBattle(item, true);
    screenHUD->BeginTransaction(txn_Prefetch_Question);
    api->StartMission(*item, Guarded(*this, [this](Json& reply) { OnStartBattle(reply); }),
                      Guarded(*this, [this](int, const Json&) { OnStartRefused(); }));
}

// Whose turn it was, and is no longer, has been away for too long.
void OpponentsManager::OnStartBattle(const Json& reply) {
    const bool wasOnTurn = state->battle->status == Status::InProgress;
    state->battle->start = state->battle->acknowledge_result = nullptr;
    state->rematchBattle = nullptr;
    const Ref<BattleItemModel> latest = list->GetModel(ValueAt<Json>(reply, "battle"));
    list->Announce();
    if (reply.contains("questions")) return bus->Publish(cmd_Battle_Start);
    screenHUD->EndTransaction({txn_Prefetch_Question});
    ClosePopup();
    if (!wasOnTurn) return OnBattleTileClicked(latest);
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, TurnHasExpired(*babel, ScreenStackSignals::cmd_Back));
}

// They are no longer friends, for instance.
void OpponentsManager::OnStartRefused() {
    screenHUD->EndTransaction({txn_Prefetch_Question});
    ClosePopup();
    list->Remove(state->battle->id);
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, CannotPlay(*babel, state->awayPlayer.name));
}

// ---- a result ----

void OpponentsManager::CompletedChallenge(const Ref<BattleItemModel>& item) {
    if (!item->acknowledge_result) return ClosePopup();  // decided on this device; the next list has it
    if (user) state->SetHomePlayer(*user);
    state->SetBattle(item, true);
    const auto request = Make<POSTRequest>(item->acknowledge_result);
    request->onSuccess = Guarded(*this, [this](Json& reply) { OnAcknowledged(reply); });
    dataManager->POST(request);
}

void OpponentsManager::OnAcknowledged(const Json& reply) {
    const Ref<BattleItemModel> newBattle = list->GetModel(ValueAt<Json>(reply, "battle"));
    if (!reply.contains("completed_battle")) {
        ClosePopup();
        return list->Announce();
    }
    state->rematchBattle = newBattle;
    state->SetBattle(list->ProcessCompletedModel(reply["completed_battle"]), true);
    modelizer->Modelize(*state, reply);
    state->UpdateWinner();
    list->Remove(state->battle->id);
    bus->Publish(cmd_Battle_Start);
}

}  // namespace Kelmo::App::SplashBattle
