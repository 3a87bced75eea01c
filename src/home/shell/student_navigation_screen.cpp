#include "home/shell/student_navigation_screen.h"
#include "core/signals/home_signals.h"
#include "core/signals/segmentation_signals.h"
#include "core/signals/themed_home_signals.h"
#include "core/signals/user_signals.h"
#include "core/signals/workflow_signals.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"
#include "home/shell/tab_pages.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo {

using App::Mission::MandatoryGoalModel, App::Mission::ThemedHomeModel;

DESCRIBE(StudentNavigationScreen,
    inject<&T::dataManager, &T::modelizer, &T::urls, &T::preferences, &T::profiles, &T::lexoraHome>(),
    property<&T::container, &T::footer, &T::libraryHint>(),
    child<&T::header>("head"), child<&T::spinner>(),
    applies<static_cast<void (T::*)(const Ref<T::StudentHomeModelV3>&)>(&T::ApplyModel)>(),
    applies<static_cast<void (T::*)(const Ref<T::SubjectModel>&)>(&T::ApplyModel)>(),
    on<&T::ReceiveHome>(NavigationTabsSignals::mdl_student_home_model),
    on<&T::WhenUserChanged>(UserSignals::model_CurrentUserChanged),
    on<&T::WhenGradeChanged>(UserSignals::cmd_GradeChanged),
    on<&T::WhenSegmentationSwitched>(SegmentationSignals::cmd_Switch),
    on<&T::SetFooterVisible>(WorkflowSignals::cmd_TheApp_SetHavigationFooterVisibility),
    on<&T::OnTabSelected>(NavigationTabsSignals::cmd_tab_selected))

static constexpr std::string_view homeTab = "home", themedHomeTab = "themed_home";

static std::string Today() { return FormatLocal(Now(), "%F"); }

void StudentNavigationScreen::AfterAwake() {
    gems = node->Get<GemGuide>();
    container->onGivenUp.Add(*this, [this] { footer->OpenFirst(); });
}

// ---- the home ----

void StudentNavigationScreen::ApplyModel(const Ref<StudentHomeModelV3>& home) {
    Show(home);
    OfferGuidedDemo();
}

void StudentNavigationScreen::Show(const Ref<StudentHomeModelV3>& home) {
    const std::string_view type = home.As<MandatoryGoalModel>() ? MandatoryGoalModel::Type
                                  : home.As<ThemedHomeModel>()  ? ThemedHomeModel::Type
                                                                : StudentHomeModelV3::Type;
    homeRoute = Make<Route>(std::string(type));
    gems->PrepareTooltip();
    ShowHome(home, home->tabs);
}

void StudentNavigationScreen::ApplyModel(const Ref<SubjectModel>& subject) {
    subject->hideBackButton = true;
    homeRoute = Make<Route>(std::string(SubjectModel::Type));
    ShowHome(subject, lexoraHome->tabs);
}

void StudentNavigationScreen::ShowHome(const Ref<Object>& home, const Ref<GETRequest>& tabs) {
    model = homeRoute->model = home;
    day = Today();
    if (currentUser) currentGrade = currentUser->grade;
    const Ref<TabItemModel> openTab = currentTabModel;  // the first tabs to arrive open one by themselves
    FetchTabs(tabs);
    if (openTab) OnTabSelected(openTab);
}

void StudentNavigationScreen::FetchTabs(const Ref<GETRequest>& tabs) {
    if (!tabs) return logger->Error("The home has no tabs");
    const auto show = Guarded(*this, [this](const Ref<StudentTabsModel>& granted) {
        footer->ApplyModel(granted);
        gems->CheckForAnimateGem();
    });
    dataManager->GET<StudentTabsModel>(tabs, show);
}

void StudentNavigationScreen::OfferGuidedDemo() {
    if (!preferences->IsExistGuestEmail() || preferences->IsGuidedDemoDone()) return;
    if (currentUser && currentUser->guided_demo)
        bus->Publish(ScreenStackSignals::cmd_LoadScreen, Make<Route>(currentUser->guided_demo));
}

// ---- tabs ----

void StudentNavigationScreen::OnTabSelected(const Ref<TabItemModel>& tab) {
    bus->Publish(HomeSignals::cmd_playerdata_gem_header, false);
    const bool goesLeft = tab && currentTabModel && footer->IsLeftOf(*tab, *currentTabModel);
    container->side = goesLeft ? Drift::From::Left : Drift::From::Right;
    currentTabModel = tab;
    if (!model) return;
    if (!tab) return logger->Error("Tab Item is null");
    ShowGreeting();
    if (IsHomeOpen() && IsHomeOutdated()) return ReloadScreen();
    ShowLibraryHint();
    spinner->StopAnimation();
    container->ApplyRoute(RouteOf(tab->name));
}

// The page of the profile shows the child itself, in the same place unless the screen is wide.
void StudentNavigationScreen::ShowGreeting() {
    header->ShowGreeting(!IsOpen(TabItemModelSet::PROFILE) || WideScreen::Is(*node));
}

void StudentNavigationScreen::ShowLibraryHint() {
    const Ref<NavigationButtonTab> library = footer->LibraryTab();
    const auto hint = libraryHint.Get<HintQ>(IsOpen(themedHomeTab) && library);
    if (hint) hint->ApplyModel(*library->node);
}

Ref<Route> StudentNavigationScreen::RouteOf(const std::string& tab) const {
    if (tab == homeTab || tab == themedHomeTab) return homeRoute;
    if (const Ref<Route> page = RouteOfTab(tab, *urls)) return page;
    logger->Error("Tab doesn't exist \"{0}\"", tab);
    return homeRoute;
}

bool StudentNavigationScreen::IsHomeOpen() const { return IsOpen(homeTab) || IsOpen(themedHomeTab); }

void StudentNavigationScreen::SetFooterVisible(bool visible) { footer->node->SetActive(visible); }

// ---- what makes pages outdated ----

void StudentNavigationScreen::WhenUserChanged(const Ref<BaseUser>& user) { currentUser = user.As<ChildUser>(); }

void StudentNavigationScreen::WhenGradeChanged() {
    gradeChange = true;
    if (model) container->UnloadCachedRoutes();
}

void StudentNavigationScreen::WhenSegmentationSwitched() {
    if (!model) return;
    container->ReloadCurrentRoute();
    container->UnloadCachedRoutes();
}

void StudentNavigationScreen::Refresh() {
    if (IsOpen(themedHomeTab)) container->ReloadCurrentRoute();
    if (header->node->IsActive()) header->UpdateViews();
    gems->CheckForAnimateGem();
    const bool isOtherGrade = currentUser && currentUser->grade != currentGrade;
    if (!isOtherGrade && !MustReload()) return RenewHomeOfYesterday();
    if (currentUser) currentGrade = currentUser->grade;
    ReloadScreen();
}

void StudentNavigationScreen::OnAppResume() {
    if (IsOpen(themedHomeTab)) container->ReloadCurrentRoute();
    bus->Publish(ThemedHomeSignals::cmd_RefreshThemeWaves);
    RenewHomeOfYesterday();
}

// Tips, news and goals are those of their day. A tablet may lie open over midnight.
Routine StudentNavigationScreen::RenewEachDay() {
    for (;;) {
        co_await Seconds(60);
        RenewHomeOfYesterday();
    }
}

bool StudentNavigationScreen::IsOfYesterday() const { return day != Today(); }

void StudentNavigationScreen::RenewHomeOfYesterday() {
    if (model && IsHomeOpen() && IsOfYesterday()) ReloadScreen();
}

void StudentNavigationScreen::ReloadScreen() {
    gradeChange = false;
    day = Today();
    if (studentHomeModel) studentHomeModel->ForceHomeReload = false;
    container->UnloadRoute(*homeRoute);
    container->HideCurrentRoute();
    spinner->StartAnimation();
    const auto request = Make<GETRequest>(urls->home);
    request->no_cache = true;
    request->background = true;
    request->accepts = StudentHomeModelV3::IsHome;
    request->onAbort = Guarded(*this, [this] {  // better the old home than none, until it is opened again
        OnTabSelected(currentTabModel);
        if (studentHomeModel) studentHomeModel->ForceHomeReload = true;
    });
    dataManager->GET(request, Guarded(*this, [this](const Json& home) { ApplyReply(home); }));
}

void StudentNavigationScreen::ApplyReply(const Json& home) {
    if (ValueAt<std::string>(home, "type") == App::Mission::LexoraStandaloneHomeModel::Type)
        return bus->Publish(HomeSignals::cmd_orvanta_homeV3_lexora);
    if (IsRunning()) return Show(StudentHomeModelV3::FromReply(*modelizer, home));
    if (studentHomeModel) studentHomeModel->ForceHomeReload = true;  // behind another screen: asked for on the way back
}

}  // namespace Kelmo
