// Fetches the list of battles, and begins or acknowledges the one that is chosen.
#pragma once

#include "battle/splash/data/splash_battle_api.h"
#include "navigation/screen_router.h"
#include "net/data/request_throttle.h"
#include "net/hud/screen_hud.h"

namespace Kelmo::App::SplashBattle {

class OpponentsManager : public Object {
    DESCRIBED
public:
    OpponentsManager(Ref<Bus>, Ref<IModelizer>, Ref<StudentSplashBattlesModel>, Ref<SplashBattleState>, Ref<ScreenHUD>);

    void GetOpponents();  // unless it has just done so
    void StartBattle(const Ref<BattleItemModel>&);
    void CompletedChallenge(const Ref<BattleItemModel>&);
    void OnBattleTileClicked(const Ref<BattleItemModel>&);

private:
    void WhenUserChanged(const Ref<BaseUser>&);
    void WhenLoggedOut();
    void OnStartBattle(const Json& reply);
    void OnStartRefused();
    void OnAcknowledged(const Json& reply);
    void ClosePopup();

    const Ref<Bus> bus;
    const Ref<IModelizer> modelizer;
    const Ref<StudentSplashBattlesModel> list;
    const Ref<SplashBattleState> state;
    const Ref<ScreenHUD> screenHUD;
    Ref<IDataManager> dataManager;
    Ref<SplashBattleAPI> api;
    Laizy<ScreenRouter> screenRouter;
    Ref<Babel> babel;

    RequestThrottle throttle{std::chrono::seconds(10)};
    Ref<BaseUser> user;
};

}  // namespace Kelmo::App::SplashBattle
