#include "home/workflow/content_workflow.h"
#include "core/signals/content_signals.h"
#include "core/signals/home_signals.h"
#include "core/signals/mission_signals.h"
#include "core/signals/navigation_tabs_signals.h"
#include "core/signals/user_signals.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo::App::Mission {

static constexpr const char* subjectTransaction = "txn://home/subject/tapped";

DESCRIBE(ContentWorkflow,
    inject<&T::urls, &T::dataManager, &T::hud, &T::router>(),
    on<&T::WhenCurrentUserChanged>(UserSignals::model_CurrentUserChanged),
    on<&T::ReceiveHome>(NavigationTabsSignals::mdl_student_home_model),
    on<&T::ReloadHomeLater>(UserSignals::cmd_GradeChanged),
    on<&T::RefreshRoot>(ContentSignals::cmd_content_root_refresh),
    on<&T::WhenSubjectItemTapped>(ContentSignals::cmd_content_root_subject_item_tapped),
    on<&T::WhenCategoryItemTapped>(ContentSignals::cmd_content_root_category_item_tapped),
    on<&T::WhenTabCategoryItemTapped>(ContentSignals::cmd_content_root_tab_category_item_tapped),
    on<&T::RefreshCategoryItem>(ContentSignals::cmd_content_root_category_item_refresh),
    on<&T::WhenTrainerItemTapped>(ContentSignals::cmd_content_root_trainer_item_tapped),
    on<&T::RefreshTrainerItem>(ContentSignals::cmd_content_root_trainer_item_refresh),
    on<&T::WhenMissionTrainerTapped>(ContentSignals::cmd_content_root_mission_trainer_item_tapped),
    on<&T::WhenQuizItemTapped>(ContentSignals::cmd_content_root_quiz_item_tapped),
    on<&T::ReloadGoalLater>(MissionSignals::cmd_mission_load))

void ContentWorkflow::WhenCurrentUserChanged() {
    trainerItemModel = nullptr;
    contentNavigationModel = nullptr;
}

// Its widgets hide when a grade is chosen, even if it is the same one, and the home below another screen hears nothing.
void ContentWorkflow::ReloadHomeLater() {
    if (homeModel) homeModel->ForceHomeReload = true;
}

void ContentWorkflow::RefreshRoot() {
    const auto request = Make<GETRequest>(urls->home);
    request->no_cache = true;
    dataManager->GET(request, nullptr);
}

// ---- subjects and categories ----

// The page shows title and colours of its tile until it has loaded.
template <class Page>
static Ref<Route> RouteTo(const ContentNavigationModel& tile) {
    const auto route = Make<Route>(tile.href_type, tile.href);
    const auto page = Make<Page>();
    page->title = tile.title;
    page->skin_code = tile.skin_code;
    route->model = page;
    return route;
}

void ContentWorkflow::WhenSubjectItemTapped(const Ref<ContentNavigationModel>& tile) {
    if (!OpenStarterTest(*tile)) WhenTabCategoryItemTapped(tile);
}

void ContentWorkflow::WhenTabCategoryItemTapped(const Ref<ContentNavigationModel>& tile) {
    const Ref<Route> route = RouteTo<SubjectModel>(*tile);
    route->no_cache = true;
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
}

void ContentWorkflow::WhenCategoryItemTapped(const Ref<ContentNavigationModel>& tile) {
    if (OpenStarterTest(*tile)) return;
    contentNavigationModel = tile;
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, RouteTo<CategoryModel>(*tile));
}

void ContentWorkflow::RefreshCategoryItem() {
    if (!contentNavigationModel) return;
    const auto route = Make<Route>(contentNavigationModel->href_type, contentNavigationModel->href);
    route->no_cache = true;
    router->Refresh(route);
}

bool ContentWorkflow::OpenStarterTest(const ContentNavigationModel& tile) {
    if (tile.href_type != "DictavoMandatoryStarterTest") return false;
    hud->BeginTransaction(subjectTransaction);
    dataManager->GET<QuizModel>(Make<GETRequest>(tile.href), [bus = bus, hud = hud](const Ref<QuizModel>& test) {
        bus->Publish(HomeSignals::cmd_orvanta_home_show_lexora, test);
        hud->EndTransaction({subjectTransaction});
    });
    return true;
}

// ---- missions ----

void ContentWorkflow::WhenTrainerItemTapped(const Ref<MissionTrainerModel>& trainer) {
    trainerItemModel = trainer;
    LoadMissionScreen(trainer);
}

// A home that puts the goal first shows how near the child has come to it.
void ContentWorkflow::ReloadGoalLater() {
    if (homeModel && homeModel->type == MandatoryGoalModel::Type) ReloadHomeLater();
}

void ContentWorkflow::LoadMissionScreen(const Ref<MissionTrainerModel>& trainer) {
    ReloadGoalLater();
    if (trainer->href_type.empty()) trainer->href_type = MissionTrainerModel::Type;
    const auto route = Make<Route>(trainer->href_type, trainer->self ? trainer->self->href : trainer->href);
    route->model = trainer;
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
}

void ContentWorkflow::RefreshTrainerItem() {
    if (!trainerItemModel) return;
    const auto request = Make<GETRequest>(trainerItemModel->href);
    request->no_cache = true;
    const auto apply = Guarded(*this, [this](const Ref<MissionTrainerModel>& trainer) {
        ApplyTrainerModel(trainer);
    });
    dataManager->GET<MissionTrainerModel>(request, apply);
}

void ContentWorkflow::WhenMissionTrainerTapped(const Ref<MissionTrainerModel>& trainer) {
    const Ref<QuizModel> quiz = trainer->GetLastUnlockedQuiz();
    if (!quiz) return logger->Error("\"{0}\" has no lastUnlockedQuiz: {1}", trainer->title, trainer->href);
    WhenQuizItemTapped(quiz);
    ApplyTrainerModel(trainer);
}

void ContentWorkflow::WhenQuizItemTapped(const Ref<QuizModel>& quiz) {
    bus->Publish(MissionSignals::cmd_mission_load, quiz);
}

}  // namespace Kelmo::App::Mission
