// Tells the service that knows which advertisement has brought somebody what they then do in the app.
#pragma once

#include "account/users/base_user.h"
#include "core/behaviour_v2.h"
#include "core/config/build_settings.h"
#include "core/i18n/locale_manager.h"
#include "net/metrics/attribution_event.h"

namespace Kelmo {

// The service itself. Phones bring one; without it the events are only logged.
class IAttributionService {
public:
    virtual ~IAttributionService() = default;
    virtual void Start(const std::string& developerKey, bool isDebug) = 0;  // it gets no advertising identifiers
    virtual void SendEvent(const std::string& name, const std::map<std::string, std::string>& data) = 0;
};

class IAttributionController {
public:
    virtual ~IAttributionController() = default;
    virtual void SendEvent(AttributionEventData) = 0;
};

class AttributionController : public BehaviourV2, public IAttributionController {
    DESCRIBED
public:
    Ref<IAttributionController> ProvideAttributionController() { return {this, Block()}; }
    void SendEvent(AttributionEventData) override;
    void FireTestEvent();  // to see whether the service hears the app

private:
    void AfterAwake() override;
    void WhenCurrentUserChanged(const Ref<BaseUser>& user) { currentUser = user; }

    bool isDebug = false;
    Ref<ILocaleManager> localeManager;
    Ref<BuildSettings> settings;
    Ref<IAttributionService> service;
    Ref<BaseUser> currentUser;
};

}  // namespace Kelmo
