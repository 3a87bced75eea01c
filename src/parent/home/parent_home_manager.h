// Loads the parent's home with all that belongs to it, and opens it in place of every other screen.
#pragma once

#include "account/users/user_manager.h"
#include "core/config/url_configuration.h"
#include "net/data/base_api_manager.h"
#include "net/data/data_manager.h"
#include "parent/home/parent_home_model.h"

namespace Kelmo {

class ParentHomeManager : public BaseAPIManager {
    DESCRIBED
public:
    ParentHomeManager(Ref<Bus>, Named<Ref<IApiService>, "SafestOAuth2">, Named<Ref<IImageDownloader>, "Default">,
                      Ref<ParentHomeModel>, Ref<KelmoURLConfiguration>, Ref<ScreenHUD>, Ref<IDataManager>,
                      Ref<IUserManager>);

    void RequestGET();  // one at a time
    void FetchPrivacy() { Refresh(model->privacy); }

private:
    void WhenUserChanged(const Ref<BaseUser>& user) { parentUser = user.As<ParentUser>(); }
    void WhenFamilyChanged();
    void WhenDeletionRequested();
    void UpdateHome();
    void ForgetDeletedChildren();
    void WhenHomeArrives(const Json& reply);
    void Refresh(const Ref<ApiAction>&);

    const Ref<Bus> bus;
    const Ref<IImageDownloader> images;
    const Ref<ParentHomeModel> model;
    const Ref<KelmoURLConfiguration> urls;
    const Ref<IDataManager> dataManager;
    const Ref<IUserManager> users;
    Ref<ParentUser> parentUser;
    bool inProgress = false;
};

}  // namespace Kelmo
