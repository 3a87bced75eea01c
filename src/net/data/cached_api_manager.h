// Remembers the replies of the API by their address.
#pragma once

#include "net/api/api_service.h"

namespace Kelmo {

struct CacheEntry {
    std::string href;
    std::string last_modified;  // in the server's words, or "client" for what we have asked for ourselves
    std::shared_ptr<Json> data;
};

// Any reply may bring others that the app will need soon. Takes them out of it.
std::vector<CacheEntry> TakePreFetchedData(Json& reply);

class Cached_API_Manager {
public:
    using OnReply = std::function<void(const std::shared_ptr<Json>& reply, const std::vector<CacheEntry>& preFetched)>;

    // The second one, if there is one, serves those who want to hear of a refusal themselves.
    explicit Cached_API_Manager(Ref<IApiService> getService, Ref<IApiService> frankService = nullptr)
        : getService(getService), frankService(frankService ? frankService : getService) {}

    // Calls at once when the reply is known, and not at all when this very request has brought it before.
    void GET(const Ref<GETRequest>&, OnReply);
    std::shared_ptr<Json> Sync_GET(const std::string& url) const;  // null unless the reply is known
    void UpdateCache(const CacheEntry&);
    void Flush() { cache.clear(); }

private:
    const Ref<IApiService> getService, frankService;
    std::map<std::string, CacheEntry> cache;
};

}  // namespace Kelmo
