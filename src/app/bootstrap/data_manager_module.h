// Makes the data front when it is first asked for, and tells it who has logged in.
#pragma once

#include "account/users/base_user.h"
#include "core/behaviour_v2.h"
#include "net/api/api_service.h"
#include "net/data/data_manager_impl.h"
#include "net/storage/request_storage_impl.h"

namespace Kelmo {

class DataManagerModule : public BehaviourV2 {
    DESCRIBED
public:
    Ref<IDataManager> ProvideDataManager(Ref<IModelizer>, Named<Ref<IApiService>, "SafestOAuth2"> get,
                                         Named<Ref<IApiService>, "SafeOAuth2"> post, Ref<IAuthService>,
                                         Ref<IRoutineManager>, Ref<IMetricManager>, Ref<IRequestStorage_Impl>);

private:
    void AfterAwake() override { graph->RegisterModule(Ref<Object>(*this)); }
    void WhenCurrentUserChanged(const Ref<BaseUser>&);

    std::string userId;
    Ref<DataManager_Impl> dm;
};

}  // namespace Kelmo
