// Hands out who is there and how they log in.
#pragma once

#include "account/login/login_manager.h"
#include "account/users/user_manager_impl.h"
#include "core/behaviour_v2.h"

namespace Kelmo {

class UserModule : public BehaviourV2 {
    DESCRIBED
    void AfterAwake() override { graph->RegisterModule(Ref<Object>(*this)); }
    Ref<IUserManager> ProvideUserManager(Ref<UserManager_Impl> manager) { return manager; }
    Ref<ILoginManager> ProvideLoginManager(Ref<LoginManager> manager) { return manager; }
};

}  // namespace Kelmo
