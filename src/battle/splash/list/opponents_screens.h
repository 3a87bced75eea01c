// The list of battles, for a child and for a parent.
#pragma once

#include "battle/splash/data/opponents_manager.h"
#include "engine/text/text.h"
#include "navigation/screen_interfaces.h"
#include "ui/scroll/scroll_rect_pro.h"

namespace Kelmo::App::SplashBattle {

class SplashBattleOpponentsStudentScreen : public RouteScreen, public IRefresh, public IScreenAppResume {
    DESCRIBED
public:
    void ApplyModel(const Ref<SplashBattleOpponentsStudentScreenModel>&);
    void Refresh() override;  // after a battle, with what is new on top
    void OnAppResume() override { manager->GetOpponents(); }

private:
    void OnEnabled() override;

    Ref<OpponentsManager> manager;
    Ref<Babel> babel;
    Ref<ScreenHUD> screenHUD;
    Ref<Text> heading;
    Ref<ScrollRectPro> view;
};

class SplashBattleOpponentsParentScreen : public RouteScreen, public IRefresh, public IScreenAppResume {
    DESCRIBED
public:
    void ApplyModel(const Ref<SplashBattleOpponentsParentScreenModel>&);
    void Refresh() override;  // after a battle, a parent goes home
    void OnAppResume() override { manager->GetOpponents(); }

private:
    void WhenListUpdated(const Ref<StudentSplashBattlesModel>& list) { heading->text = list->header(); }

    Ref<OpponentsManager> manager;
    Ref<ScreenHUD> screenHUD;
    Ref<Text> heading;
};

}  // namespace Kelmo::App::SplashBattle
