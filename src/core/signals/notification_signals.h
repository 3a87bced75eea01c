// How messages reach the user: from the system, or as a toast within the app.
#pragma once

#include <string_view>

namespace Kelmo::PushNotificationSignals {

inline constexpr std::string_view cmd_Message_Received = "cmd://push-notification/received";  // with Json
inline constexpr std::string_view model_FCM_Token = "model://fcm-token";                      // a text
inline constexpr std::string_view cmd_Register_PushNotifications = "cmd://push-notification/register";
inline constexpr std::string_view cmd_PushNotificationsChoice = "cmd://push-notification/no";  // with "YES" or "NO"
inline constexpr std::string_view cmd_Pushnotification_login = "cmd://push-notification/login";

}  // namespace Kelmo::PushNotificationSignals

namespace Kelmo::NotificationSignals {

inline constexpr std::string_view cmd_Received = "cmd://notification-message/received";  // its model
inline constexpr std::string_view cmd_PopUpMessage_Show = "cmd://notification-message/show";
inline constexpr std::string_view cmd_PopUpMessage_Close = "cmd://notification-message/close";
inline constexpr std::string_view cmd_NotificationMessage_Handled = "cmd://notification-message/handled";
inline constexpr std::string_view cmd_NotificationMessage_Tapped = "cmd://notification-message/tapped";
inline constexpr std::string_view cmd_NotificationMessage_Hide = "cmd://notification-message/hide";
inline constexpr std::string_view cmd_NotificationMessage_Done = "cmd://notification-message/done";
inline constexpr std::string_view cmd_WSS_UserNotification = "cmd://wss/user-notification";

inline constexpr std::string_view cmd_Pause = "cmd://pause-notifications";  // they wait until:
inline constexpr std::string_view cmd_Resume = "cmd://resume-notifications";

}  // namespace Kelmo::NotificationSignals
