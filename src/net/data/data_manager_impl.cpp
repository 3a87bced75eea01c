#include "net/data/data_manager_impl.h"
#include "net/api/network_signals.h"

namespace Kelmo {

DESCRIBE(DataManager_Impl, on<&T::WhenPreFetched>(NetworkSignals::cmd_PreFetchedData))

DataManager_Impl::DataManager_Impl(ObjectGraph& graph, Ref<Bus> bus, Ref<IModelizer> modelizer,
                                   Ref<IApiService> getService, Ref<IApiService> postService, Ref<IAuthService> auth,
                                   Ref<IRoutineManager> routines, Ref<IMetricManager> metrics,
                                   Ref<IRequestStorage> storage)
    : postService(postService), apiManager(std::move(getService), postService),
      dataSpecManager(graph, std::move(modelizer)),
      semiOfflineManager(*this, bus, std::move(auth), std::move(routines), std::move(metrics), std::move(storage)) {
    bus->Register(*this);
}

static bool IsA(const ClassInfo& type, const ClassInfo& wanted) {
    if (&type == &wanted) return true;
    return std::ranges::any_of(type.members, [&](const Member& member) {
        return member.role == Role::Base && IsA(member.base(), wanted);
    });
}

static const Ref<Object>& Checked(const Ref<Object>& model, const ClassInfo& wanted, const std::string& href) {
    if (model && IsA(model->Class(), wanted)) return model;
    throw std::invalid_argument(FormatText("Invalid cast exception! Trying to convert {0} to {1} from request {2}",
                                           model ? model->Class().name : "nothing", wanted.name, href));
}

void DataManager_Impl::GET(const Ref<GETRequest>& request, ApiSuccess onSuccess) {
    if (!request->no_cache && dataSpecManager.Find(request->href)) return;
    Load(request, [onSuccess](const Ref<Object>&, Json& reply) {
        if (onSuccess) onSuccess(reply);
    });
}

void DataManager_Impl::GetModel(const Ref<GETRequest>& request, const ClassInfo& wanted,
                                std::function<void(const Ref<Object>&)> callback) {
    const Ref<Object> known = dataSpecManager.Find(request->href);
    if (known && !request->no_cache && IsA(known->Class(), wanted)) return callback(known);
    request->accepts = [this, &wanted](const Json& reply) {
        const ClassInfo* type = GetType(ValueAt<std::string>(reply, "type"));
        return type && IsA(*type, wanted);
    };
    Load(request, [callback, &wanted, href = request->href](const Ref<Object>& model, Json&) {
        callback(Checked(model, wanted, href));
    });
}

Ref<Object> DataManager_Impl::CachedModel(const std::string& url, const ClassInfo& wanted) const {
    const Ref<Object> known = dataSpecManager.Find(url);
    return known ? Checked(known, wanted, url) : nullptr;
}

void DataManager_Impl::Load(const Ref<GETRequest>& request, OnLoaded onLoaded) {
    apiManager.GET(request, [this, href = request->href, onLoaded](const std::shared_ptr<Json>& reply,
                                                                   const std::vector<CacheEntry>& preFetched) {
        dataSpecManager.ProcessResponse(href, *reply, preFetched,
                                        [reply, onLoaded](const Ref<Object>& model) { onLoaded(model, *reply); });
    });
}

void DataManager_Impl::POST(const Ref<POSTRequest>& request) {
    request->onSuccess = [this, sent = Weak<POSTRequest>(request), receive = request->onSuccess](Json& reply) {
        if (sent.Get()->IsAborted) return;  // also what came along is for something that is over
        const std::vector<CacheEntry> preFetched = TakePreFetchedData(reply);
        for (const CacheEntry& entry : preFetched) apiManager.UpdateCache(entry);
        dataSpecManager.Process(preFetched);
        if (receive) receive(reply);
    };
    postService->POST(request);
}

void DataManager_Impl::POST(const Ref<POSTRequest>& request, OnAnswer onAnswer) {
    semiOfflineManager.POST(request, std::move(onAnswer));
}

void DataManager_Impl::ProcessPreFetchedData(Json& reply) { dataSpecManager.Process(TakePreFetchedData(reply)); }

void DataManager_Impl::Flush() {
    apiManager.Flush();
    dataSpecManager.Flush();
}

}  // namespace Kelmo
