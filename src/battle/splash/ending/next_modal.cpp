#include "battle/splash/ending/next_modal.h"

#include "core/signals/battle_signals.h"
#include "core/signals/mission_signals.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"
#include "ui/buttons/button_for.h"

namespace Kelmo::App::SplashBattle {

DESCRIBE(NextModal,
    inject<&T::babel, &T::state>(),
    child<&T::nextButton>(), child<&T::rematchButton>(),
    on<&T::Disable>("cmd://next-modal/btn-pressed"),
    on<&T::NextClicked>(BattleSignals::cmd_SplashBattleNextClicked),
    on<&T::WhenBattleIsWaiting>(BattleSignals::cmd_BattleItem_Popup_Show))

// Also when another screen has covered it, as animations begin anew then.
void NextModal::OnEnabled() { node->Get<Animator>()->SetTrigger("Appear"); }

void NextModal::Enable() {
    node->SetActive(true);

    const Ref<BattleItemModel> rematch = state->rematchBattle;
    const bool isOffered = rematch && (rematch->status == Status::Challenge || rematch->status == Status::Challenged);
    const Ref<ButtonModel> next = ButtonFor(babel->GetText("Next"), BattleSignals::cmd_SplashBattleNextClicked);
    next->skin_code = isOffered ? "kelmo_jr_ctb" : "kelmo_jr_cta";
    nextButton->ApplyModel(next);

    rematchButton->node->SetActive(isOffered);
    if (!isOffered) return;
    const Ref<ButtonModel> again = ButtonFor(babel->GetText("Rematch"), BattleSignals::cmd_Battle_Challenge, rematch);
    again->skin_code = "kelmo_jr_cta";
    again->audioFX_clipName = ButtonModel::FORWARD_AUDIO;
    rematchButton->ApplyModel(again);
}

void NextModal::NextClicked() {
    bus->Publish(MissionSignals::cmd_navigation_close);
    bus->Publish(ScreenStackSignals::cmd_Back);
}

// The other one has been quicker to ask for the rematch. No popup opens above a battle, so it is asked for again.
void NextModal::WhenBattleIsWaiting(const Ref<BattleItemModel>& battle) {
    NextClicked();
    bus->DelayedPublish(BattleSignals::cmd_BattleTile_Clicked, battle);
}

}  // namespace Kelmo::App::SplashBattle
