// The slots of what a child plays towards. Missions change both while the home is out of sight.
#include "core/signals/home_signals.h"
#include "home/banners/banner_tile.h"
#include "home/content/home_models.h"
#include "home/content/home_widgets.h"
#include "home/goals/goal_tiles.h"
#include "home/goals/weekend_bonus.h"
#include "home/page/home_widget_slot.h"

namespace Kelmo::App::Mission {

class GoalSlot : public HomeWidgetSlot {
    DESCRIBED

    void ApplyHome(const StudentHomeModelV3&) override { ShowGoal(); }
    void OnEnabled() override { ShowGoal(); }
    void Hide() { Show<GoalTile>(false); }

    void ShowGoal() {
        const bool isOver = !model->goal || (model->goal->is_accomplished && !model->goal->claim);
        if (const auto tile = Place<GoalTile>(isOver ? 0 : model->ranking)) tile->ApplyModel(model);
    }

    Ref<GoalModel> model;
};

DESCRIBE(GoalSlot,
    extends<HomeWidgetSlot>(),
    inject<&T::model>(),
    on<&T::ShowGoal>(HomeSignals::cmd_orvanta_home_goal),
    on<&T::Hide>(cmd_CollectReward))

class WeekendBonusSlot : public HomeWidgetSlot {
    DESCRIBED

    void ApplyHome(const StudentHomeModelV3&) override { ShowBonus(); }
    void OnEnabled() override { ShowBonus(); }

    void ShowBonus() {
        if (const auto bank = Place<WeekendBonusWidget>(model->ranking)) bank->ApplyModel(model);
    }

    Ref<WeekendBonusModel> model;
};

DESCRIBE(WeekendBonusSlot,
    extends<HomeWidgetSlot>(), inject<&T::model>(), on<&T::ShowBonus>(HomeSignals::cmd_weekend_bonus))

class CampaignSlot : public HomeWidgetSlot {
    DESCRIBED

    void ApplyHome(const StudentHomeModelV3&) override {
        if (const auto banner = Place<CampaignCountdownBanner>(campaign->ranking)) banner->SetCountdownData();
    }

    Ref<CampaignCountdown> campaign;
};

DESCRIBE(CampaignSlot, extends<HomeWidgetSlot>(), inject<&T::campaign>())

}  // namespace Kelmo::App::Mission
