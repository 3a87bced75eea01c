// How messages reach the user: from the system, or as a toast within the app.
#pragma once

#include "core/engine.h"
#include "engine/objects/json.h"

namespace Kelmo {
class NotificationMessageModel;
class NotificationMessageUIModel;
class PushnotificationWrapper;
}  // namespace Kelmo

namespace Kelmo::PushNotificationSignals {

inline constexpr Command<Json> cmd_Message_Received{"cmd://push-notification/received"};
inline constexpr Command<std::string> model_FCM_Token{"model://fcm-token"};
inline constexpr Command<> cmd_Register_PushNotifications{"cmd://push-notification/register"};
inline constexpr Command<std::string> cmd_PushNotificationsChoice{"cmd://push-notification/no"};  // "YES" or "NO"
inline constexpr Command<Ref<PushnotificationWrapper>> cmd_Pushnotification_login{"cmd://push-notification/login"};

}  // namespace Kelmo::PushNotificationSignals

namespace Kelmo::NotificationSignals {

inline constexpr Command<Ref<NotificationMessageModel>> cmd_Received{"cmd://notification-message/received"};
inline constexpr Command<Ref<NotificationMessageUIModel>> cmd_PopUpMessage_Show{"cmd://notification-message/show"};
inline constexpr Command<> cmd_PopUpMessage_Close{"cmd://notification-message/close"};
inline constexpr Command<> cmd_NotificationMessage_Handled{"cmd://notification-message/handled"};
inline constexpr Command<> cmd_NotificationMessage_Tapped{"cmd://notification-message/tapped"};
inline constexpr Command<> cmd_NotificationMessage_Hide{"cmd://notification-message/hide"};
inline constexpr Command<> cmd_NotificationMessage_Done{"cmd://notification-message/done"};
inline constexpr Command<Json> cmd_WSS_UserNotification{"cmd://wss/user-notification"};

inline constexpr Command<> cmd_Pause{"cmd://pause-notifications"};  // they wait until:
inline constexpr Command<> cmd_Resume{"cmd://resume-notifications"};

}  // namespace Kelmo::NotificationSignals
