#include "core/behaviour_v2.h"
#include "engine/scene/setting.h"
#include "home/inbox/inbox_manager.h"

namespace Kelmo::App::Inbox {

// The key that opens the inbox. It has a dot while something is unread.
class InboxIcon : public BehaviourV2 {
    DESCRIBED

    void OnMessagesListUpdated() { inboxNotificationIcon->SetActive(inboxManager->msgsModel->NewMessages()); }

    Ref<InboxManager> inboxManager;
    Ref<Node> inboxNotificationIcon;
};

DESCRIBE(InboxIcon,
    inject<&T::inboxManager>(),
    child<&T::inboxNotificationIcon>("unread"),
    on<&T::OnMessagesListUpdated>(InboxSignals::model_Messages_List_Updated,
                                  InboxSignals::model_Messages_List_Item_Updated))

}  // namespace Kelmo::App::Inbox
