// Where features and screens get the server's models from, and where they send what the child has done.
//
//     data->GET<HomeModel>(Make<GETRequest>("/v3/home"), [this](const Ref<HomeModel>& home) { Show(home); });
#pragma once

#include "net/request/requests.h"

namespace Kelmo {

class IDataManager {
public:
    virtual ~IDataManager() = default;

    // The model that all share who load this address; at once when it is there. A request that says "no_cache" asks
    // the server in any case, and fills the same object again.
    template <class M>
    void GET(const Ref<GETRequest>& request, std::function<void(const Ref<M>&)> callback) {
        GetModel(request, M::Description(), [callback](const Ref<Object>& model) { callback(Cast<M>(model)); });
    }

    // For a class that is known only while the app runs.
    virtual void GetModel(const Ref<GETRequest>&, const ClassInfo&, std::function<void(const Ref<Object>&)>) = 0;

    // Only brings the model up to date. Does nothing, and calls nobody, when it is there already.
    virtual void GET(const Ref<GETRequest>&, ApiSuccess onSuccess) = 0;

    // Null when it has not been loaded. Throws when it is of another class.
    template <class M>
    Ref<M> CacheOnly_GET(const std::string& url) {
        return Cast<M>(CachedModel(url, M::Description()));
    }

    virtual void POST(const Ref<POSTRequest>&) = 0;

    // For what must arrive, be it days later. The answer comes within 2 seconds; when the server's has not come by
    // then, it is an empty object and `delayed`.
    using OnAnswer = std::function<void(const Json& reply, bool delayed)>;
    virtual void POST(const Ref<POSTRequest>&, OnAnswer) = 0;

    virtual void ProcessPreFetchedData(Json&) = 0;  // takes it out
    virtual void Flush() = 0;

    // Which class a type of reply has, and the other way round; nothing when there is none.
    virtual const ClassInfo* GetType(const std::string& href_type) const = 0;
    virtual std::string GetHrefType(const ClassInfo&) const = 0;

protected:
    virtual Ref<Object> CachedModel(const std::string& url, const ClassInfo&) const = 0;

private:
    template <class M>
    static Ref<M> Cast(const Ref<Object>& model) {
        return {dynamic_cast<M*>(model.Get()), model.Block()};
    }
};

}  // namespace Kelmo
