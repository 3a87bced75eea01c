#include "home/widgets/monster_feeder_widget.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"
#include "ui/buttons/contracts.h"

namespace Kelmo {

DESCRIBE(MonsterFeederWidget, inject<&T::babel>(), child<&T::gameTitle>("title"))

void MonsterFeederWidget::AfterAwake() {
    node->Get<IButton>()->onClick.Add(*this, [this] { WhenClicked(); });
}

void MonsterFeederWidget::ApplyModel(const Ref<RouteModel>& route) {
    monsterFeederRoute = route;
    gameTitle->text = babel->GetText("MONSTER FEEDER Widget Title");
}

void MonsterFeederWidget::WhenClicked() {
    if (!monsterFeederRoute) return logger->Error("MonsterFeeder Route is null");
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, Make<Route>(monsterFeederRoute));
}

}  // namespace Kelmo
