#pragma once

#include "core/bus.h"
#include "net/data/cached_api_manager.h"
#include "net/data/data_manager.h"
#include "net/data/data_spec_manager.h"
#include "net/data/semi_offline_manager.h"

namespace Kelmo {

class DataManager_Impl : public Object, public IDataManager {
    DESCRIBED
public:
    // The services for GET and for POST.
    DataManager_Impl(ObjectGraph&, Ref<Bus>, Ref<IModelizer>, Ref<IApiService>, Ref<IApiService>, Ref<IAuthService>,
                     Ref<IRoutineManager>, Ref<IMetricManager>, Ref<IRequestStorage>);

    using IDataManager::GET;
    void GET(const Ref<GETRequest>&, ApiSuccess onSuccess) override;
    void POST(const Ref<POSTRequest>&) override;
    void POST(const Ref<POSTRequest>& request, OnAnswer onAnswer) override;
    void ProcessPreFetchedData(Json&) override;
    void Flush() override;
    const ClassInfo* GetType(const std::string& href_type) const override { return dataSpecManager.GetType(href_type); }
    std::string GetHrefType(const ClassInfo& type) const override { return dataSpecManager.GetHrefType(type); }

    void UserIdChanged(const std::string& userId) { semiOfflineManager.UserIdChanged(userId); }

private:
    using OnLoaded = std::function<void(const Ref<Object>& model, Json& reply)>;

    void GetModel(const Ref<GETRequest>&, const ClassInfo&, std::function<void(const Ref<Object>&)>) override;
    Ref<Object> CachedModel(const std::string& url, const ClassInfo&) const override;
    void Load(const Ref<GETRequest>&, OnLoaded);
    void WhenPreFetched(Json data) { ProcessPreFetchedData(data); }

    const Ref<IApiService> postService;
    Cached_API_Manager apiManager;
    DataSpecManager dataSpecManager;
    SemiOfflineManager semiOfflineManager;
};

}  // namespace Kelmo
