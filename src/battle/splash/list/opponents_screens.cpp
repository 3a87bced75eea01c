#include "battle/splash/list/opponents_screens.h"

#include "core/audio/audio_signals.h"
#include "core/signals/battle_signals.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo::App::SplashBattle {

DESCRIBE(SplashBattleOpponentsStudentScreen,
    inject<&T::manager, &T::babel, &T::screenHUD>(), child<&T::heading>(), child<&T::view>(),
    applies<&T::ApplyModel>())
DESCRIBE(SplashBattleOpponentsParentScreen,
    inject<&T::manager, &T::screenHUD>(), child<&T::heading>(),
    applies<&T::ApplyModel>(),
    on<&T::WhenListUpdated>(BattleSignals::model_Opponents_List_Updated))

void SplashBattleOpponentsStudentScreen::OnEnabled() { bus->Publish(AudioSignals::cmd_Music_BackToMenuMusic); }

void SplashBattleOpponentsStudentScreen::ApplyModel(const Ref<SplashBattleOpponentsStudentScreenModel>&) {
    heading->text = babel->GetText("Splash battle!");
    screenHUD->EndTransactionIfContains(BattleSignals::txn_Student_Start);
}

void SplashBattleOpponentsStudentScreen::Refresh() {
    view->StopMovement();
    view->SetVerticalNormalizedPosition(1);
    manager->GetOpponents();
}

void SplashBattleOpponentsParentScreen::ApplyModel(const Ref<SplashBattleOpponentsParentScreenModel>&) {
    screenHUD->EndTransactionIfContains(BattleSignals::txn_Parent_Start);
}

// Not from within the step back that has uncovered it.
void SplashBattleOpponentsParentScreen::Refresh() {
    manager->GetOpponents();
    bus->DelayedPublish(ScreenStackSignals::cmd_BackTo, "ParentHomeModel");
}

}  // namespace Kelmo::App::SplashBattle
