// What may wait for the app when it opens, and needs the main edition at once: a link, or push messages.
#pragma once

#include "account/login/unified_login_channel.h"
#include "core/platform/pushnotification_wrapper.h"

namespace Kelmo {

class DeeplinkProxy : public Component {
    DESCRIBED
    void OnStarted() override;
    void OnEnabled() override;
    void OnDisabled() override;

    Ref<UnifiedLoginChannel> unifiedLoginChannel;
};

class PushNotificationProxy : public Component {
    DESCRIBED
    void OnStarted() override;
    void OnDisabled() override { unifiedLoginChannel->KelmoOriginalLoaded.Remove(*this); }
    void WaitForLoginManager(bool);

    Ref<UnifiedLoginChannel> unifiedLoginChannel;
    Ref<PushnotificationWrapper> pushnotificationWrapper;
};

}  // namespace Kelmo
