#include "home/workflow/content_navigation_manager.h"
#include "core/signals/content_signals.h"
#include "core/signals/home_signals.h"
#include "core/signals/mission_signals.h"
#include "home/content/route_models.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(ContentNavigationManager,
    singleton(), constructor<T, Ref<Bus>>(),
    inject<&T::urls, &T::modelizer, &T::dataManager, &T::screenRouter, &T::featuredMissions, &T::featuredTrainers>(),
    inject<&T::weekendBonus, &T::lexoraHome, &T::tabsManager, &T::campaign>(),
    on<&T::ReceiveHome>(NavigationTabsSignals::mdl_student_home_model),
    on<&T::StartRootAPI>(HomeSignals::cmd_start_root_api),
    on<&T::ReloadRootAPI>(HomeSignals::cmd_student_home_reload),
    on<&T::WhenMissionItemStateChanged>(HomeSignals::cmd_home_refresh),
    on<&T::WhenGoalUpdated>(HomeSignals::cmd_home_Goal),
    on<&T::InitLexora>(HomeSignals::cmd_orvanta_homeV3_lexora),
    on<&T::FinishLexora>(MissionSignals::cmd_mission_refresh_lexora_finish))

ContentNavigationManager::ContentNavigationManager(const Ref<Bus>& bus) : bus(bus) { bus->Register(*this); }

// ---- the home ----

void ContentNavigationManager::StartRootAPI() { FetchHome(true, &ContentNavigationManager::OpenShell); }
void ContentNavigationManager::ReloadRootAPI() { FetchHome(false, &ContentNavigationManager::ApplyToShell); }

void ContentNavigationManager::FetchHome(bool no_cache, void (ContentNavigationManager::*show)(const Json& home)) {
    const auto request = Make<GETRequest>(urls->home);
    request->no_cache = no_cache;
    request->accepts = StudentHomeModelV3::IsHome;
    dataManager->GET(request, Guarded(*this, [this, show](const Json& home) {
        if (ValueAt<std::string>(home, "type") == LexoraStandaloneHomeModel::Type)
            return bus->Publish(HomeSignals::cmd_orvanta_homeV3_lexora);
        (this->*show)(home);
    }));
}

void ContentNavigationManager::OpenShell(const Json& home) {
    const auto route = Make<Route>(std::string(StudentHomeModelV3::Type), "", "home");
    route->model = StudentHomeModelV3::FromReply(*modelizer, home);
    route->clear_stack = true;
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
}

void ContentNavigationManager::ApplyToShell(const Json& home) {
    const auto shell = screenRouter->GetCurrentScreen().As<StudentNavigationScreen>();
    if (!shell) return logger.Error("StudentNavigationScreen component not found");
    shell->ApplyModel(modelizer->Modelize<StudentHomeModelV3>(home));
}

// ---- its widgets ----

void ContentNavigationManager::WhenMissionItemStateChanged() {
    if (!homeModel) return;
    if (featuredTrainers->ranking > 0) FetchFeaturedTrainers();
    if (weekendBonus->ranking <= 0 || !homeModel->weekend_streak) return;
    homeModel->weekend_streak->no_cache = true;
    dataManager->GET(homeModel->weekend_streak, nullptr);
}

void ContentNavigationManager::WhenGoalUpdated() {
    if (homeModel) FetchFeaturedTrainers();
    const auto request = Make<GETRequest>(urls->weekGoal);
    request->no_cache = true;
    dataManager->GET(request, nullptr);
}

void ContentNavigationManager::FetchFeaturedTrainers() {
    if (!homeModel->featured_trainers) return;
    featuredMissions->FetchTrainers(homeModel->featured_trainers->href, nullptr, true);
}

// ---- children who only have the language programme ----

void ContentNavigationManager::InitLexora() {
    if (lexoraHome->no_lexora_provider) {
        const Ref<Route> waiting = ChooseProviderScreenModel::Route();
        if (!screenRouter->RouteInstanceExists(*waiting)) bus->Publish(ScreenStackSignals::cmd_LoadScreen, waiting);
        return;
    }
    const Ref<GETTypedRequest> link = lexoraHome->lexora_tabs;
    if (!link) return logger.Error("The language programme has no page");
    if (link->href_type == "DictavoMandatoryStarterTestHref") {
        link->no_cache = true;
        return dataManager->GET<QuizModel>(link, [bus = bus](const Ref<QuizModel>& test) {
            bus->Publish(HomeSignals::cmd_orvanta_home_show_lexora, test);
        });
    }
    const auto subject = dataManager->CacheOnly_GET<SubjectModel>(link->href);
    if (!subject) return logger.Error("The home lacks its subject {0}", link->href);
    subject->href_self = link->href;
    const auto route = Make<Route>(std::string(SubjectModel::Type), "", "home");
    route->model = subject;
    route->reapply_model = screenRouter->RouteInstanceExists(*route);
    route->clear_stack = !route->reapply_model;  // of the messages around the test
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
}

void ContentNavigationManager::FinishLexora() {
    bus->Publish(ScreenStackSignals::cmd_Back);
    bus->Publish(HomeSignals::cmd_start_root_api);
    bus->Publish(HomeSignals::cmd_navigation_tab, "home");
}

}  // namespace Kelmo::App::Mission
