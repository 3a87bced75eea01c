#include "core/signals/navigation_tabs_signals.h"
#include "home/banners/banner_tile.h"
#include "home/content/guided_demo_models.h"
#include "home/demo/guided_demo_screen.h"
#include "home/goals/goal_tiles.h"
#include "home/goals/mandatory_goal_screen.h"
#include "home/goals/weekend_bonus.h"
#include "home/search/search_entry.h"
#include "home/search/search_result_list.h"
#include "home/themes/student_themed_home_tab_screen.h"
#include "tools/testers/testers.h"

namespace Kelmo::TDD {

using namespace App::Mission;

// ---- Themes

// A row finds its theme among what has come ahead, so the case becomes such a reply.
static void ApplyTheme(Tester& tester, const Json& data) {
    const GETRequest theme("/tested-theme");
    Json reply = data;
    reply["type"] = "HomeTheme";
    Json ahead = {{"_pre_fetched_data_", Json::array({{{"href", theme.href}, {"data", reply}}})}};
    tester.Injected<IDataManager>()->ProcessPreFetchedData(ahead);
    tester.Subject<HomeTheme>().CreatePlayTiles(theme);
    tester.Subject<HomeTheme>().ApplyModel();
}

// The themes come once their placeholders are in.
static void ApplyThemes(Tester& tester, const Json& data) {
    tester.Subject<StudentThemedHomeTabScreen>().PreloadModel(Make<ThemedHomeModel>());
    tester.Subject<StudentThemedHomeTabScreen>().OnThemesLoaded(tester.Modelize<ThemesListModel>(data));
}

// ---- Goals and banners

static void ApplyMandatoryGoal(Tester& tester, const Json& data) {
    const auto home = tester.Modelize<MandatoryGoalModel>(data);
    tester.bus->Publish(NavigationTabsSignals::mdl_student_home_model, home);
    tester.Subject<MandatoryGoalScreen>().ApplyModel(home);
}

static void ApplyReachedGoal(Tester& tester, const Json& data) {
    const Ref<GoalModel> model = tester.Injected<GoalModel>();
    model->ranking = ValueAt(data, "ranking", 0);
    model->goal = tester.Modelize<Goal>(data.at("goal"));
    tester.Subject<GoalTileSectionMessage>().ApplyModel(model);
}

static void ApplyContentGrid(Tester& tester, const Json& data) {
    data.contains("categories") ? Applies<ContentGridScreen, SubjectModel>(tester, data)
                                : Applies<ContentGridScreen, CategoryModel>(tester, data);
}

template <auto apply, class TypeModel>
static void AppliesBanner(Tester& tester, const Json& data) {
    (tester.Subject<BannerTile>().*apply)(tester.Modelize<BannerTileModel>(data.at("bannerModel")),
                                          tester.Modelize<TypeModel>(data.at("typeModel")));
}

// ---- The demo and the search

static void InitDots(Tester& tester, const Json& data) {
    tester.Subject<HeaderProgressDots>().Init(tester.Modelize<GuidedDemoModel>(data)->total_steps);
}

static void ApplySearchField(Tester& tester, const Json& data) {
    tester.Subject<App::Components::SearchInputField>().ApplyModel({TextAt(data, "text")});
}

TesterTable HomeVariantTesters() {
    return {"home_variants", {
        {"ux_HomeTheme", InColumn("home_theme", 984), ApplyTheme},
        {"ux_ThemedHome", "student_themed_home_tab", ApplyThemes},
        {"ux_PlayTileThumbnail", InColumn("play_tile_thumbnail", 480), Applies<PlayTileThumbnail, MissionTrainerModel>},
        {"ux_GoalWidgetThemedHome", InColumn("themed_goal"), Applies<GoalWidgetThemedHome, Goal>},
        {"ux_GoalTileProgress", InColumn("goal_progress"), Applies<GoalTileProgress, Goal>},
        {"ux_GoalTileCompleted", InColumn("goal_reached"), ApplyReachedGoal},
        {"ux_MandatoryGoalScreen", "mandatory_goal_screen", ApplyMandatoryGoal},
        {"ux_ContentGrid", InColumn("content_grid_screen"), ApplyContentGrid},
        {"ux_WeekendBonusWidget", InColumn("weekend_bonus_widget"), Applies<WeekendBonusWidget, WeekendBonusModel>},
        {"ux_WeekendBonusModal", "weekend_bonus_modal", Applies<WeekendBonusModal, WeekendBonusModalModel>},
        {"ux_ModalWeekendBonus", "weekend_bonus_modal", Applies<WeekendBonusModal, WeekendBonusModalModel>},
        {"ux_BannerTile", InColumn("banner_tile"), AsBuilt,
         {{"TestcaseBannerTileQuizModel", AppliesBanner<&BannerTile::ApplyModelQuizBanner, QuizModel>},
          {"TestcaseBannerTileCategoryItemModel",
           AppliesBanner<&BannerTile::ApplyModelCategoryBanner, ContentNavigationModel>},
          {"TestcaseBannerTileSubjectItemModel",
           AppliesBanner<&BannerTile::ApplyModelSubjectBanner, ContentNavigationModel>},
          {"TestcaseBannerTileCardMissionModel",
           AppliesBanner<&BannerTile::ApplyCardMissionBanner, MissionTrainerModel>}}},
        {"ux_CampaignCountdownBanner", InColumn("campaign_banner"),
         Applies<CampaignCountdownBanner, CampaignCountdown>},
        {"ux_GuidedDemoList", "demo_list_screen", AppliesByRoute<GuidedDemoListModel>},
        {"ux_GuidedDemoExplanation", "demo_explanation_screen", AppliesByRoute<GuidedDemoExplanationModel>},
        {"ux_DemoParentExplanationScreen", "demo_parent_screen", AppliesByRoute<DemoParentExplanationScreenModel>},
        {"ux_GuidedDemoHeader", "guided_demo_screen", InitDots, {{"NextStep", Calls<&HeaderProgressDots::NextStep>}}},
        {"ux_SearchScreen", "search_screen", AppliesByRoute<SearchScreenModel>},
        {"ux_SearchInputField", "search_input_field", ApplySearchField},
        {"ux_SearchResultList", "search_screen", Applies<SearchResultList, SearchResultListModel>},
        {"ux_SearchResultTile", "search_result_tile", Applies<SearchResultTile, SearchResultTileModel>},
    }};
}

}  // namespace Kelmo::TDD
