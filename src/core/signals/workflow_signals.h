// What the workflows tell each other, and the keys under which they keep the spinner turning.
#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

#include <string_view>

namespace Kelmo {
class AppUpdateModel;
class BaseUser;
class ChildUser;
class DeleteAllDataModel;
class PrivacySettingsModel;
struct SearchAnalyticsModel;
}  // namespace Kelmo

namespace Kelmo::WorkflowSignals {

inline constexpr Command<Ref<ChildUser>> cmd_Parent_AccountOverview_Child_Login{
    "cmd://parent/account-overview/child/login"};
inline constexpr Command<Ref<PrivacySettingsModel>> cmd_Parent_AccountOverview_Child_Privacy{
    "cmd://parent/account-overview/child/privacy"};
inline constexpr Command<Ref<PrivacySettingsModel>> cmd_Parent_AccountOverview_Parent_Privacy{
    "cmd://parent/account-overview/parent/privacy"};
inline constexpr Command<Ref<BaseUser>> cmd_User_Change_By_PushNotification{"cmd://user/change/by/push-notification"};
inline constexpr Command<std::pair<std::string, std::string>> cmd_Parent_AccountOverview_Child_Login_With_Credentials{
    "cmd://parent/account-overview/child/login/with/credentials"};
inline constexpr Command<Ref<DeleteAllDataModel>> cmd_Parent_AccountOverview_DeleteAllData{
    "cmd://parent/account-overview/delete-all-data"};
inline constexpr Command<> cmd_Parent_AccountOverview_DeleteRequestSent{
    "cmd://parent/account-overview/delete-request-sent"};
inline constexpr Command<> cmd_Parent_AccountOverview_DeleteRequestSent_GoBack{
    "cmd://parent/account-overview/delete-request-sent/go-back"};
inline constexpr Command<> cmd_Parent_DeleteAllData_Submit{"cmd://parent/delete-all-data/submit"};
inline constexpr Command<Ref<ChildUser>> cmd_TheApp_StudentWorkflow_Start{"cmd://the-app/student-workflow/start"};
inline constexpr Command<> cmd_TheApp_LoginWorkflow_Start{"cmd://the-app/login-workflow/start"};
inline constexpr Command<> cmd_TheApp_ParentWorkflow_Start{"cmd://the-app/parent-workflow/start"};
inline constexpr Command<> cmd_TheApp_Notification_Start{"cmd://the-app/notification/start"};
inline constexpr Command<> cmd_TheApp_InBackground{"cmd://the-app/in-background"};
inline constexpr Command<Ref<AppUpdateModel>> cmd_TheApp_Update{"cmd://the-app/update"};
inline constexpr Command<> cmd_Header_InboxClicked{"cmd://header/inbox-clicked"};
inline constexpr Command<std::string> cmd_TheApp_InboxToasterMessage_Tapped{
    "cmd://the-app/inbox-toaster-message/tapped"};
inline constexpr Command<> cmd_TheApp_Goto_Home{"cmd://the-app/goto/home"};
inline constexpr Command<> cmd_TheApp_StorageWarning{"cmd://the-app/storage-warning"};
inline constexpr Command<std::string> cmd_TheApp_OpenInBrowser{"cmd://the-app/open-in-browser"};
inline constexpr Command<> cmd_TheApp_ClearBetweenScreens{"cmd://the-app/clear-between-screens"};
inline constexpr Command<> cmd_TheApp_SearchTerm{"cmd://the-app/search_term"};
inline constexpr Command<SearchAnalyticsModel> cmd_TheApp_Search_SendAnalytics{"cmd://the-app/search/send-analytics"};
inline constexpr Command<bool> cmd_TheApp_SetHavigationFooterVisibility{
    "cmd/the-app/set--havigation-footer-visibility"};
inline constexpr Command<> cmd_Navigation_Back{"cmd://navigation/back"};

inline constexpr std::string_view txn_TheApp_LoaderState = "txn://the-app/loader-state";
inline constexpr std::string_view txn_TheApp_Guest_Login = "txn://the-app/guest/login";
inline constexpr std::string_view txn_TheApp_UserTile_Parent_Login = "txn://the-app/user-tile/parent/login";
inline constexpr std::string_view txn_TheApp_UserTile_Student_Login = "txn://the-app/user-tile/student/login";
inline constexpr std::string_view txn_TheApp_PushNotification_Parent_Login =
    "txn://the-app/push-notification/parent/login";
inline constexpr std::string_view txn_TheApp_PushNotification_Student_Login =
    "txn://the-app/push-notification/student/login";
inline constexpr std::string_view txn_TheApp_Password_Login = "txn://the-app/password/login";
inline constexpr std::string_view txn_TheApp_FromParent_Child_Login = "txn://the-app/from-parent/child/login";

}  // namespace Kelmo::WorkflowSignals
