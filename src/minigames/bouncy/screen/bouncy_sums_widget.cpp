#include "minigames/bouncy/screen/bouncy_sums_widget.h"

#include "core/signals/user_signals.h"
#include "engine/scene/setting.h"
#include "home/page/learning_game_slot.h"
#include "minigames/bouncy/rules/game_models.h"
#include "navigation/screen_stack_signals.h"
#include "ui/buttons/contracts.h"

namespace Kelmo::BouncySums {

DESCRIBE(BouncySumsWidget, inject<&T::babel>(), child<&T::gameTitle>("title"))

class BouncySumsSlot : public App::Mission::LearningGameSlot {
    DESCRIBED
    void ApplyHome(const App::Mission::StudentHomeModelV3& home) override {
        Offer<BouncySumsWidget>(home.MultiplicationRouteModel());
    }
};
DESCRIBE(BouncySumsSlot, extends<LearningGameSlot>(), on<&T::WhenUserChanged>(UserSignals::model_CurrentUserChanged))

void BouncySumsWidget::AfterAwake() {
    node->Get<IButton>()->onClick.Add(*this, [this] { WhenClicked(); });
}

// Without an address, the game is played without the server.
void BouncySumsWidget::WhenClicked() {
    if (!multiplicationRoute) return logger->Error("Multiplication Route is null");
    const auto route = Make<Route>(multiplicationRoute);
    if (multiplicationRoute->href.empty()) {
        multiplicationRoute->href_type = BouncySumsStartModel::Type;
        route->model = Make<BouncySumsStartModel>();
    }
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
}

}  // namespace Kelmo::BouncySums
