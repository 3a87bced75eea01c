#include "home/page/home_widget_slot.h"
#include "engine/scene/setting.h"
#include "ui/layout/ranking_hierarchy.h"

namespace Kelmo::App::Mission {

DESCRIBE(HomeWidgetSlot, property<&T::widget>())

void HomeWidgetSlot::Rank(int ranking) {
    Node& holder = *widget.Target();
    holder.GetAbove<RankingHierarchy>()->SetRank(holder, ranking);
}

}  // namespace Kelmo::App::Mission
