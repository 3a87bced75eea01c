#include "parent/account/account_overview_screen.h"
#include "parent/account/privacy_screens.h"
#include "parent/home/child_widget.h"
#include "parent/home/promotions.h"
#include "parent/home/weekly_report.h"
#include "parent/rating/recommendation_screen.h"
#include "parent/settings/notification_screens.h"
#include "tools/testers/testers.h"

namespace Kelmo::TDD {

static void ApplyChildWidget(Tester& tester, const Json& data) {
    tester.Subject<ChildWidget>().ApplyModel({ValueAt<Ref<ChildUser>>(data, "user"),
                                              ValueAt<Ref<ParentHomeChildModel>>(data, "parentHomeChildModel"),
                                              ValueAt<Ref<ApiAction>>(data, "edit_child_profile")});
}

static void ApplyProfileHeader(Tester& tester, const Json& data) {
    const auto user = Make<BaseUser>();
    tester.Injected<IModelizer>()->Modelize(*user, data);
    tester.Subject<UserProfileHeader>().ApplyModel(user);
}

static void ApplyAccountOverview(Tester& tester, const Json& data) {
    tester.Subject<ParentAccountOverviewScreen>().ApplyModel(Make<ParentAccountOverviewModel>(
        ValueAt<Ref<ParentUser>>(data, "parent"), ValueAt<Ref<ParentHomePrivacyModel>>(data, "privacy")));
}

template <class Screen, class Model>
static void ApplyDataOwners(Tester& tester, const Json& data) {
    tester.Subject<Screen>().ApplyModel(Make<Model>(
        DataOwners{ValueAt(data, "isParent", false), TextAt(data, "username"),
                   ValueAt<std::vector<Ref<ChildUser>>>(data, "childList"),
                   ValueAt<Ref<ParentHomePrivacyModel>>(data, "parentPrivacy")}));
}

TesterTable ParentTesters() {
    return {"parents", {
        {"ux_ChildWidget", InColumn("child_widget"), ApplyChildWidget},
        {"ux_ExternalTile", InColumn("external_tile"), Applies<ExternalTile, ParentHomeChildModel>},
        {"ux_UserProfileHeader", InColumn("user_profile_header"), ApplyProfileHeader},
        {"ux_ReferralWidget", InColumn("promotions_section"), Applies<ParentHomeMgM, ParentHomeMgMModel>},
        {"ux_ParentHomeWeeklyReport", InColumn("weekly_report"), Applies<ParentHomeWeeklyReport, ParentHomeModel>},
        {"ux_ModalNPS", "recommendation_screen", Applies<RecommendationScreen, NPSActionModel>},
        {"ux_ParentAccountOverviewScreen", "account_overview_screen", ApplyAccountOverview},
        {"ux_ParentNotificationSettingsScreen", "parent_notifications_screen",
         Applies<ParentNotificationsSettingsScreen, ParentNotificationSettingsModel>},
        {"ux_PrivacySettingsScreen", "privacy_settings_screen",
         ApplyDataOwners<PrivacySettingsScreen, PrivacySettingsModel>},
        {"ux_DeleteAllDataScreen", "delete_all_data_screen", ApplyDataOwners<DeleteAllDataScreen, DeleteAllDataModel>},
        {"ux_DeletedDataScreen", "deleted_data_screen", AppliesNew<DeletedDataScreen, DeletedDataModel>},
    }};
}

}  // namespace Kelmo::TDD
