// Knows what the server has written to the child, and which of it a toast has told of.
#pragma once

#include "core/bus.h"
#include "core/config/url_configuration.h"
#include "home/inbox/inbox_messages_model.h"
#include "net/data/base_api_manager.h"

namespace Kelmo::App::Inbox {

namespace InboxSignals {
inline constexpr std::string_view model_Messages_List_Updated = "model://inbox/messages-list/updated";
inline constexpr std::string_view model_Messages_List_Item_Updated = "model://inbox/messages-list/item-updated";
inline constexpr std::string_view cmd_WSS_Message_Received = "cmd://inbox/message/wss/received";
inline constexpr std::string_view cmd_WSS_Message_Deleted = "cmd://inbox/message/wss/deleted";
}  // namespace InboxSignals

class InboxManager : public BaseAPIManager {
    DESCRIBED
public:
    InboxManager(Ref<Bus>, Ref<ScreenHUD>, Named<Ref<IApiService>, "SafestOAuth2">, Ref<InboxMessagesModel>,
                 Ref<KelmoURLConfiguration>);

    void GetMessageList();
    bool IsNotificationHandled(const std::string& messageId) const;  // also when there is no such message
    void SetNotificationHandled(const std::string& messageId);

    const Ref<InboxMessagesModel> msgsModel;

private:
    void OnReceivedMessageList(const Json& reply);
    void OnMessageFromWssReceived(const Json& push);
    void OnMessageFromWssDeleted(const Json& push);

    SmartLogger& logger = SmartLogger::GetLogger<InboxManager>();
    const Ref<Bus> bus;
    const Ref<KelmoURLConfiguration> urlConfiguration;
};

}  // namespace Kelmo::App::Inbox
