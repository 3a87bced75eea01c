// Knows what the server has written to the child, and which of it a toast has told of.
#pragma once

#include "core/bus.h"
#include "core/config/url_configuration.h"
#include "core/signals/notification_signals.h"
#include "home/inbox/inbox_messages_model.h"
#include "net/data/base_api_manager.h"

namespace Kelmo::App::Inbox {

namespace InboxSignals {
inline constexpr Command<Ref<InboxMessagesModel>> model_Messages_List_Updated{"model://inbox/messages-list/updated"};
inline constexpr Command<Ref<MessageModel>> model_Messages_List_Item_Updated{
    "model://inbox/messages-list/item-updated"};
inline constexpr Command<Ref<MessageModel>> model_Message{"model://inbox/message"};
inline constexpr Command<Ref<MessageModel>> cmd_Message_Open{"cmd://inbox/message/open"};
inline constexpr Command<Ref<MessageModel>> cmd_Message_Delete{"cmd://inbox/message/delete"};
inline constexpr Command<Ref<MessageModel>> cmd_Message_Popup_Show{"cmd://inbox/message/popup-show"};
inline constexpr Command<Json> cmd_WSS_Message_Received{"cmd://inbox/message/wss/received"};
inline constexpr Command<Json> cmd_WSS_Message_Deleted{"cmd://inbox/message/wss/deleted"};
inline constexpr Command<> cmd_AvatarsModal_Shop_Clicked{"cmd://inbox/avatars-modal/shop-clicked"};
inline constexpr Command<> cmd_AvatarsModal_Profile_Clicked{"cmd://inbox/avatars-modal/profile-clicked"};
inline constexpr Command<> cmd_BattleMessage_Clicked{"cmd://inbox/battle-modal/battle-message-clicked"};
inline constexpr Command<std::string> cmd_UnsupportedModal_Update_Clicked{
    "cmd://inbox/unsupported-modal/update-clicked"};
inline constexpr std::string_view cmd_Pause_Notifications = NotificationSignals::cmd_Pause;
inline constexpr std::string_view cmd_Resume_Notifications = NotificationSignals::cmd_Resume;
}  // namespace InboxSignals

class InboxManager : public BaseAPIManager {
    DESCRIBED
public:
    InboxManager(Ref<Bus>, Ref<ScreenHUD>, Named<Ref<IApiService>, "SafestOAuth2">, Ref<InboxMessagesModel>,
                 Ref<KelmoURLConfiguration>);

    void GetMessageList();
    void OpenMessage(const Ref<MessageModel>&);  // these three change the inbox at once, and then tell the server
    void MarkMessageRead(const Ref<MessageModel>&);
    void DeleteMessage(const Ref<MessageModel>&);
    bool IsNotificationHandled(const std::string& messageId) const;  // also when there is no such message
    void SetNotificationHandled(const std::string& messageId);

    const Ref<InboxMessagesModel> msgsModel;

private:
    void OnReceivedMessageList(const Json& reply);
    void OnMessageFromWssReceived(const Json& push);
    void OnMessageFromWssDeleted(const Json& push);
    void WhenLoggedOut();

    SmartLogger& logger = SmartLogger::GetLogger<InboxManager>();
    const Ref<Bus> bus;
    const Ref<KelmoURLConfiguration> urlConfiguration;
};

}  // namespace Kelmo::App::Inbox
