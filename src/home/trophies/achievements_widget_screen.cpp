#include "home/trophies/achievements_widget_screen.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"
#include "home/trophies/trophy_item.h"
#include "ui/buttons/button_for.h"

namespace Kelmo {

DESCRIBE(AchievementsWidgetScreen,
    inject<&T::babel>(),
    child<&T::achievementsButton>(), child<&T::trophyItemPreviews>("previews"),
    on<&T::ApplyModel>(ActivitySignals::model_Recent_Ready),
    on<&T::TrophyCollected>(ActivitySignals::cmd_Collect),
    on<&T::CollectAchievement>(ActivitySignals::cmd_Trophies_Update))

// Two rows on a wide screen, else one from edge to edge.
std::size_t AchievementsWidgetScreen::MostShown() const {
    const int rows = WideScreen::Is(*node) ? 2 : 1;
    return rows * trophyItemPreviews->node->Get<Grid>()->ColumnsThatFit();
}

void AchievementsWidgetScreen::ApplyModel(const Ref<AchievementsModel>& list) {
    if (!list) return;
    model = list;
    achievementsButton->ApplyModel(ButtonFor(babel->GetText("Overview"), ActivitySignals::cmd_Trophies_Show, list));
    trophyItemPreviews->Ensure(std::min(MostShown(), list->achievements.size()));
    const Ref<TrophyModel> nearest = list->Nearest();
    for (std::size_t i = 0; i < trophyItemPreviews->Ensured; ++i) {
        const Ref<TrophyItem> preview = trophyItemPreviews->Resolve<TrophyItem>(i);
        preview->ApplyModel(list->achievements[i], list->achievements[i] == nearest);
        preview->OnVisibleChange(true);
    }
}

}  // namespace Kelmo
