#include "net/data/cached_api_manager.h"

namespace Kelmo {

std::vector<CacheEntry> TakePreFetchedData(Json& reply) {
    std::vector<CacheEntry> entries;
    const auto list = reply.find("_pre_fetched_data_");
    if (list == reply.end()) return entries;
    for (Json& item : *list) {
        if (!item.is_object() || !item["data"].is_object()) continue;
        entries.push_back({ValueAt<std::string>(item, "href"), ValueAt<std::string>(item, "last_modified"),
                           std::make_shared<Json>(std::move(item["data"]))});
    }
    reply.erase(list);
    return entries;
}

void Cached_API_Manager::GET(const Ref<GETRequest>& request, OnReply onReply) {
    const auto known = cache.find(request->href);
    if (known != cache.end() && !request->no_cache) {
        if (std::exchange(request->last_accessed, known->second.last_modified) != known->second.last_modified)
            onReply(known->second.data, {});
        return;
    }
    request->onSuccess = [this, href = request->href, onReply](Json& reply) {
        const std::vector<CacheEntry> preFetched = TakePreFetchedData(reply);
        for (const CacheEntry& entry : preFetched) UpdateCache(entry);
        const auto data = std::make_shared<Json>(std::move(reply));
        UpdateCache({href, "client", data});
        onReply(data, preFetched);
    };
    (request->onError ? frankService : getService)->GET(request);
}

std::shared_ptr<Json> Cached_API_Manager::Sync_GET(const std::string& url) const {
    const auto known = cache.find(url);
    return known == cache.end() ? nullptr : known->second.data;
}

void Cached_API_Manager::UpdateCache(const CacheEntry& fresh) {
    const auto [known, isNew] = cache.try_emplace(fresh.href, fresh);
    CacheEntry& entry = known->second;
    // None would equal "never seen".
    entry.last_modified = fresh.last_modified.empty() ? "server" : fresh.last_modified;
    if (isNew)
        (*entry.data)["self"] = {{"href", fresh.href}, {"href_type", entry.data->value("type", Json())}};
    else
        for (const auto& [name, value] : fresh.data->items()) (*entry.data)[name] = value;
}

}  // namespace Kelmo
