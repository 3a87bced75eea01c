// What a child sees whenever it plays no mission: one page at a time, and the tabs that lead to them.
#pragma once

#include "core/config/url_configuration.h"
#include "home/content/content_tree.h"
#include "home/content/home_models.h"
#include "home/profile/child_profile_manager.h"
#include "home/shell/gem_guide.h"
#include "home/widgets/hint_q.h"
#include "net/storage/player_pref_manager.h"
#include "ui/containers/route_switcher.h"
#include "ui/spinner/local_spinner.h"

namespace Kelmo {

class StudentNavigationScreen : public RouteScreen, public IScreenBack, public IRefresh, public IScreenAppResume {
    DESCRIBED
public:
    using StudentHomeModelV3 = App::Mission::StudentHomeModelV3;
    using SubjectModel = App::Mission::SubjectModel;

    void ApplyModel(const Ref<StudentHomeModelV3>&);
    void ApplyModel(const Ref<SubjectModel>&);  // the home of children who only have the language programme
    bool IsBackDisabled() const override { return true; }
    void Refresh() override;
    void OnAppResume() override;

private:
    void AfterAwake() override;
    void OnEnabled() override { Start(RenewEachDay()); }
    void OnResized() override { ShowGreeting(); }
    void ReceiveHome(const Ref<StudentHomeModelV3>& home) { studentHomeModel = home; }
    void WhenUserChanged(const Ref<BaseUser>&);
    void WhenGradeChanged();
    void WhenSegmentationSwitched();
    void SetFooterVisible(bool);
    void OnTabSelected(const Ref<TabItemModel>&);

    void Show(const Ref<StudentHomeModelV3>&);
    void ShowHome(const Ref<Object>& home, const Ref<GETRequest>& tabs);
    void FetchTabs(const Ref<GETRequest>&);
    void OfferGuidedDemo();
    void ShowGreeting();
    void ShowLibraryHint();
    Ref<Route> RouteOf(const std::string& tab) const;
    bool IsOpen(std::string_view tab) const { return currentTabModel && currentTabModel->name == tab; }
    bool IsHomeOpen() const;

    Routine RenewEachDay();
    void RenewHomeOfYesterday();
    bool IsOfYesterday() const;
    bool IsHomeOutdated() const { return gradeChange || MustReload() || IsOfYesterday(); }
    bool MustReload() const { return studentHomeModel && studentHomeModel->ForceHomeReload; }
    void ReloadScreen();
    void ApplyReply(const Json& home);

    Ref<IDataManager> dataManager;
    Ref<IModelizer> modelizer;
    Ref<KelmoURLConfiguration> urls;
    Ref<PlayerPrefManager> preferences;
    Ref<ChildProfileManager> profiles;  // changes the grade when a page asks for it
    Ref<App::Mission::LexoraStandaloneHomeModel> lexoraHome;
    Ref<RouteSwitcher> container;
    Ref<NavigationTabs> footer;
    Ref<HomeHeader> header;
    Ref<GemGuide> gems;
    Ref<LocalSpinner> spinner;  // while the home is asked for again
    LaizyComponent libraryHint;

    Ref<Object> model;  // the home that is shown
    Ref<Route> homeRoute;
    Ref<StudentHomeModelV3> studentHomeModel;  // the one that the server has sent last
    Ref<TabItemModel> currentTabModel;
    Ref<ChildUser> currentUser;  // null while a parent is logged in
    bool gradeChange = false;
    std::string currentGrade;  // that of the home
    std::string day;           // on which it was asked for
};

}  // namespace Kelmo
