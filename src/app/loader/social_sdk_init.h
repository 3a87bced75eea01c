// Tells the social network, where there is one, that the app has been opened.
#pragma once

#include "core/platform/social_network.h"
#include "engine/scene/component.h"

namespace Kelmo {

class SocialSdkInit : public Engine::Component {
    DESCRIBED
    void OnStarted() override;
    void OnSocialInitComplete() const;
    void SendTestEvent() const;  // by which its owners see that events arrive

    Engine::Ref<ISocialNetwork> network;
};

}  // namespace Kelmo
