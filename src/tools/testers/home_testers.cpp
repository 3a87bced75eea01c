#include "home/inbox/goal_modal.h"
#include "home/levels/mission_progress_bar.h"
#include "home/lexora/lexora_screens.h"
#include "home/lists/list_screens.h"
#include "home/lists/missions_list_screen.h"
#include "home/player/player_data_model.h"
#include "home/profile_tab/student_profile_tab.h"
#include "home/shell/tooltip.h"
#include "home/tiles/content_navigation_tile.h"
#include "home/tiles/item_tiles.h"
#include "home/tiles/play_tile.h"
#include "home/tiles/subject_grid.h"
#include "home/widgets/info_widget.h"
#include "home/widgets/monster_feeder_widget.h"
#include "home/widgets/parent_nudge_bubble.h"
#include "home/xp/xp_bar.h"
#include "tools/testers/testers.h"
#include "ui/scroll/scroll_rect_pro.h"

namespace Kelmo::TDD {

using namespace App::Mission;
using App::Components::MissionProgressBar;

template <int coins>
static void SetCoins(Tester& tester, const Json&) {
    tester.Injected<PlayerDataModel>()->UpdateTotalCoins(coins);
}

static void ApplyXPBar(Tester& tester, const Json& data) {
    Engine::Fill(*tester.Injected<PlayerDataModel>(), data);
    tester.Subject<App::XPSystem::XPBar>().ApplyModel();
}

static void ApplyTooltip(Tester& tester, const Json& data) {
    tester.Subject<Kelmo::UI::Tooltip>().SetArrowTransform(*tester.node);
    Applies<Kelmo::UI::Tooltip, TooltipModel>(tester, data);
}

static void ApplyInfoWidget(Tester& tester, const Json& data) {
    tester.Modelize<InfoWidgetModel>(data);
    tester.Subject<InfoWidget>().ApplyModel();
}

static void ApplyNudge(Tester& tester, const Json&) { tester.Subject<ParentNudgeBubble>().ApplyModel({}); }

static void ApplyTrainerList(Tester& tester, const Json& data) {
    const auto category = tester.Modelize<CategoryModel>(data);
    tester.Subject<TrainerListScreen>().ApplyModel(category);
    if (category->trainers.size() <= 2) return;
    tester.node->stage.LayOut();
    tester.Subject<TrainerListScreen>().SetAnchorToZero();
    tester.Subject<ScrollRectPro>().SetNormalizedPosition({0, 0});
    tester.Subject<ScrollRectPro>().SetEnabled(false);
}

static void ApplyLevels(Tester& tester, const Json& data) {
    tester.Subject<MissionProgressBar>().ApplyModel(tester.Modelize<MissionTrainerModel>(data),
                                                    MissionProgressBar::State::Default, nullptr);
}

static void AnimateCompleted(Tester& tester, const Json& data) {
    if (data.contains("index")) tester.Subject<MissionProgressBar>().AnimateComplete(data["index"]);
}

static void AnimateUnlocked(Tester& tester, const Json& data) {
    if (data.contains("index")) tester.Subject<MissionProgressBar>().AnimateUnlocked(data["index"]);
}

static void ApplyGoal(Tester& tester, const Json& data) {
    const Ref<GoalModel> model = tester.Injected<GoalModel>();
    model->goal = tester.Modelize<Goal>(data);
    tester.Subject<GoalModal>().ApplyGoalModel(*model);
}

static void ApplyRankedGoal(Tester& tester, const Json& data) {
    tester.Injected<GoalModel>()->ranking = ValueAt(data, "ranking", 0);
    ApplyGoal(tester, data.at("goal"));
}

TesterTable HomeTesters() {
    return {"home", {
        {"ux_HomeHeader", "home_header", SetCoins<0>,
         {{"TestCoinsFew", SetCoins<10>}, {"TestCoinsMany", SetCoins<1'000'000>}}},
        {"ux_XPBar", InColumn("xp_bar", 800), ApplyXPBar},
        {"ux_ToolTip", "tooltip", ApplyTooltip},
        {"ux_InfoWidget", InColumn("info_widget"), ApplyInfoWidget},
        {"ux_MonsterFeederWidget", InColumn("monster_feeder_widget"), Applies<MonsterFeederWidget, RouteModel>},
        {"ux_ParentNudgeBubble", InColumn("parent_nudge_bubble"), ApplyNudge},
        {"ux_Goal_Modal", "goal_modal", ApplyGoal},
        {"ux_ModalGoal", "goal_modal", ApplyRankedGoal},
        {"ux_SubjectItem_Grid", InColumn("subject_grid"), Applies<SubjectGrid, ContentRootModel>},
        {"ux_ContentNavigationTile", "content_navigation_tile", Applies<ContentNavigationTile, ContentNavigationModel>},
        {"ux_CategoryItem", InColumn("category_item"), Applies<CategoryItem, ContentNavigationModel>},
        {"ux_TrainerItem", InColumn("category_item"), Applies<CategoryItem, MissionTrainerModel>},
        {"ux_PlayTile", InColumn("play_tile", 480), Applies<PlayTile, MissionTrainerModel>},
        {"ux_MissionStatusIcon", "mission_status_icon", Applies<MissionStatusIcon, QuizModel>},
        {"ux_MissionProgressBar", InColumn("mission_progress_bar"), ApplyLevels,
         {{"AnimateCompleted", AnimateCompleted}, {"AnimateUnlocked", AnimateUnlocked}}},
        {"ux_CategoryListScreen", "category_list_screen", Applies<CategoryListScreen, SubjectModel>},
        {"ux_ScreenMissionTrainersList", "trainer_list_screen", ApplyTrainerList},
        {"ux_ScreenMissionsList", "missions_list_screen", Applies<MissionsListScreen, MissionTrainerModel>},
        {"ux_StudentProfileTab", "student_profile_tab", Applies<StudentProfileTab, ProfileChildModel>},
        {"ux_ProviderMessageScreen", "provider_message_screen",
         Applies<ProviderMessageScreen, ProviderMessageScreenModel>},
        {"ux_ChooseProviderScreen", "choose_provider_screen",
         AppliesNew<ChooseProviderScreen, ChooseProviderScreenModel>},
    }};
}

}  // namespace Kelmo::TDD
