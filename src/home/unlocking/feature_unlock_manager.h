// Which features are open to the child, and which it has yet to discover.
//
//     const auto battle = unlocking->GetFeatureUnlockModel(UnlockableFeature::SplashBattle);
//     if (const auto lock = locked.Get<FeatureLockedItem>(battle && battle->lockState == FeatureLockState::Locked)) ...
#pragma once

#include "core/bus.h"
#include "core/laizy.h"
#include "net/data/data_manager.h"
#include "net/data/data_model.h"
#include "net/data/data_spec.h"
#include "net/request/requests.h"

namespace Kelmo::App::FeatureUnlocking {

struct UnlockParameterModel;

namespace FeatureUnlockSignals {
inline constexpr Command<UnlockParameterModel> cmd_NewFeatureClicked{"cmd://feature-unlock/new_clicked"};
inline constexpr Command<std::string> cmd_RefreshNavigationTabUI{
    "cmd://feature-unlock/refresh_navigation_UI"};  // the tab
}  // namespace FeatureUnlockSignals

enum class UnlockableFeature {
    Uninitialized, ShopAvatars, ShopGoodies, SubjectKelmoToday, ActivityAchievements, ActivityLeaderboards, LiveBattle,
    TabFriends, SplashBattle
};

enum class FeatureLockState { Uninitialized, Locked, Unlocked, Default, ChildUnlocked };  // unlocked is not yet seen

class UnlockModel : public Object {
    DESCRIBED
public:
    std::string code, state;
    int level = 0;  // at which it opens
    FeatureLockState lockState = FeatureLockState::Uninitialized;
};

struct UnlockParameterModel {
    Ref<FeatureUnlocking::UnlockModel> UnlockModel;
    std::function<void()> OnSuccessCallback;  // may be null
};

class FeatureUnlockManager : public Object, public IDataModel {
    DESCRIBED
public:
    static constexpr const char* FeatureUnlockPostKey = "feature_code";

    explicit FeatureUnlockManager(const Ref<Bus>& bus) : bus(bus) { bus->Register(*this); }
    static DataSpec ProvideSpec() { return DataSpec("FeatureUnlocking"); }

    void OnModelized(const Json&) override;
    Ref<UnlockModel> GetFeatureUnlockModel(UnlockableFeature) const;  // null when the server has not named it
    void RefreshTabs();  // one of them may have opened

    Ref<ApiAction> feature_viewed;
    std::vector<Ref<UnlockModel>> features;

private:
    void NewFeatureClicked(const UnlockParameterModel&);
    void Forget() { byFeature.clear(); }

    const Ref<Bus> bus;
    Laizy<IDataManager> dataManager;
    std::map<UnlockableFeature, Ref<UnlockModel>> byFeature;
};

class StudentMenuItemModel : public Object {
    DESCRIBED
public:
    bool active = false;
    std::string audio_url, name, title;
};

class StudentMenuModel : public Object {
    DESCRIBED
public:
    std::vector<Ref<StudentMenuItemModel>> menu_items;
};

// The menu of the website, which servers may send along.
class FeatureHeaderModel : public Object {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("StudentHeader"); }

    Ref<StudentMenuModel> main_menu;
};

}  // namespace Kelmo::App::FeatureUnlocking
