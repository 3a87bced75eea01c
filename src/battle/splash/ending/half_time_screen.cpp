#include "battle/splash/ending/half_time_screen.h"

#include "core/audio/audio_signals.h"
#include "core/signals/battle_signals.h"
#include "engine/scene/setting.h"
#include "ui/buttons/button_for.h"

namespace Kelmo::App::SplashBattle {

DESCRIBE(BattleHalfTimeScreen,
    inject<&T::babel, &T::state>(),
    child<&T::baloonText>(), child<&T::particles>(), child<&T::button>("Button"))
DESCRIBE(BattleHalfTimeScreenProxy, child<&T::screen>())
DESCRIBE(SplashBattleMiddleScreen, inject<&T::babel>(), child<&T::continueButton>())

void BattleHalfTimeScreen::ApplyModel(const Payload&, const Ref<Mission::MissionContext>&) {
    const Ref<ButtonModel> exit = ButtonFor(babel->GetText("Exit"), BattleSignals::cmd_Halftime_Exit);
    exit->skin_code = SkinModel::SKIN_CTA_ORANGE;
    button->ApplyModel(exit);
    baloonText->text = babel->GetText("Splash Challenged {0}", state->awayPlayer.name);
    particles->Play();
    bus->Publish(AudioSignals::cmd_Sfx_Play, "sfx://splash-battle/fill");
}

void BattleHalfTimeScreen::OnUpdate(float) {
    const std::size_t drops = particles->particles.size();
    if (drops >= std::exchange(dropsBefore, drops)) return;
    bus->Publish(AudioSignals::cmd_Sfx_Play_Random,
                 std::vector<std::string>{"sfx://splash-battle/drip1", "sfx://splash-battle/drip2",
                                          "sfx://splash-battle/drip3"});
}

void SplashBattleMiddleScreen::OnEnabled() {
    continueButton->ApplyModel(ButtonFor(babel->GetText("Continue"), Command<>("cmd://battle/continue")));
}

}  // namespace Kelmo::App::SplashBattle
