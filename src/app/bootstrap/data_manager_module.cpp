#include "app/bootstrap/data_manager_module.h"
#include "core/signals/user_signals.h"

namespace Kelmo {

DESCRIBE(DataManagerModule,
    singletonModule(),
    providesSingleton<&T::ProvideDataManager>(),
    on<&T::WhenCurrentUserChanged>(UserSignals::model_CurrentUserChanged))

Ref<IDataManager> DataManagerModule::ProvideDataManager(Ref<IModelizer> modelizer,
                                                        Named<Ref<IApiService>, "SafestOAuth2"> get,
                                                        Named<Ref<IApiService>, "SafeOAuth2"> post,
                                                        Ref<IAuthService> auth, Ref<IRoutineManager> routines,
                                                        Ref<IMetricManager> metrics,
                                                        Ref<IRequestStorage_Impl> storage) {
    dm = Make<DataManager_Impl>(*graph, bus, modelizer, get, post, auth, routines, metrics, storage);
    if (!userId.empty()) dm->UserIdChanged(userId);
    return dm;
}

void DataManagerModule::WhenCurrentUserChanged(const Ref<BaseUser>& user) {
    const std::string last = std::exchange(userId, user ? user->id : "");
    if (!dm) return;
    if (!last.empty() && last != userId) dm->Flush();  // the same address tells each child of its own progress
    dm->UserIdChanged(userId);
}

}  // namespace Kelmo
