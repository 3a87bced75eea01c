// Opens the screen that a link from outside the app leads to, once a child is at home.
#pragma once

#include "account/users/base_user.h"
#include "navigation/screen_router.h"
#include "net/api/api_service.h"

namespace Kelmo {

class DeeplinkManager : public BehaviourV2 {
    DESCRIBED
    void OnStarted() override;
    void WhenCurrentUserChanged(const Ref<BaseUser>& now) { user = now; }
    void ProcessDeepLinkIfAvailable();
    void ProcessUrl(const std::string& url);
    void Load(const std::string& path, const ClassInfo& type);
    Routine Open(Ref<Route>);
    bool IsAtHome() const;

    Ref<Device> device;
    Ref<IApiService> apiService;
    Ref<IDataManager> dataManager;
    Ref<Router> router;
    Ref<ScreenRouter> screenRouter;
    Ref<BaseUser> user;
};

}  // namespace Kelmo
