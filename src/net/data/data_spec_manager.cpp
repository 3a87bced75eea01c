#include "net/data/data_spec_manager.h"
#include "engine/objects/console.h"
#include "net/data/data_model.h"

namespace Kelmo {

DataSpecManager::DataSpecManager(ObjectGraph& graph, Ref<IModelizer> modelizer)
    : graph(graph), modelizer(std::move(modelizer)) {
    for (const ClassEntry* entry = ClassEntry::first; entry; entry = entry->next)
        for (const Member& member : entry->info.members) {
            if (member.role != Role::Fact || member.type != typeName<DataSpec>) continue;
            const DataSpec spec = member.tell().As<DataSpec>();
            const auto [other, isNew] = dataSpecs.emplace(spec.Name(), DataSpec_Impl{entry->info, spec});
            if (isNew) continue;
            throw std::logic_error(FormatText("{0} and {1} are both the model of the type \"{2}\"",
                                              other->second.TargetType.name, entry->info.name, spec.Name()));
        }
}

const ClassInfo* DataSpecManager::GetType(const std::string& href_type) const {
    const auto found = dataSpecs.find(href_type);
    if (found != dataSpecs.end()) return &found->second.TargetType;
    logger.Info("DataSpec {0} not found", href_type);
    return nullptr;
}

std::string DataSpecManager::GetHrefType(const ClassInfo& type) const {
    for (const auto& [name, spec] : dataSpecs)
        if (&spec.TargetType == &type) return name;
    return {};
}

Ref<Object> DataSpecManager::Find(const std::string& url) const {
    const auto found = cache.find(url);
    return found != cache.end() ? found->second : nullptr;
}

const DataSpecManager::DataSpec_Impl* DataSpecManager::SpecOf(const std::string& url, const Json& reply) const {
    const std::string type = ValueAt<std::string>(reply, "type");
    const auto found = dataSpecs.find(type);
    if (found != dataSpecs.end()) return &found->second;
    if (type.empty())
        logger.Error("\"{0}\" response type doesn't have `type` attribute in response", url);
    else
        logger.Warning("{0} response type is not registered", type);
    return nullptr;
}

// A model whose fields are there, and of which nobody has heard yet.
struct DataSpecManager::Filled {
    const std::string& url;
    const Json& reply;
    const DataSpec_Impl* spec = nullptr;  // null when the reply is no model
    Ref<Object> model = {};
    IDataModel* hooks = nullptr;
    OnReady onReady = {};  // of whoever has asked for it, and hears of its faults, too
};

DataSpecManager::Filled DataSpecManager::Fill(const std::string& url, const Json& reply) {
    const DataSpec_Impl* const spec = SpecOf(url, reply);
    if (!spec) return {url, reply};
    const Ref<Object> known = Find(url);
    const Ref<Object> model = known && &known->Class() == &spec->TargetType ? known : graph.Get(spec->TargetType);
    auto* const hooks = dynamic_cast<IDataModel*>(model.Get());
    if (hooks) hooks->OnBeforeModelize();
    modelizer->Modelize(*model, reply);
    if (!dynamic_cast<IDataNoCacheModel*>(model.Get())) cache[url] = model;
    return {url, reply, spec, model, hooks};
}

std::vector<DataSpecManager::Filled> DataSpecManager::Fill(const std::vector<CacheEntry>& preFetched) {
    std::vector<Filled> all;
    for (const CacheEntry& entry : preFetched)
        Attempt(entry.href, [&] { all.push_back(Fill(entry.href, *entry.data)); });
    return all;
}

void DataSpecManager::Process(const std::vector<CacheEntry>& preFetched) { Finish(Fill(preFetched)); }

void DataSpecManager::ProcessResponse(const std::string& url, const Json& reply,
                                      const std::vector<CacheEntry>& preFetched, const OnReady& onReady) {
    std::vector<Filled> all = Fill(preFetched);
    all.push_back(Fill(url, reply));
    all.back().onReady = onReady;
    Finish(all);
}

void DataSpecManager::Finish(const std::vector<Filled>& all) {
    const auto attempt = [](const Filled& one, auto step) { one.onReady ? step() : Attempt(one.url, step); };
    for (const Filled& one : all)
        if (one.hooks) attempt(one, [&] { one.hooks->OnModelized(one.reply); });
    for (const Filled& one : all)
        if (one.hooks) Attempt(one.url, [&] { one.hooks->OnAllModelized(); });
    for (const Filled& one : all) attempt(one, [&] { FetchAssets(one); });
}

void DataSpecManager::FetchAssets(const Filled& one) {
    const auto arrive = [model = one.model, hooks = one.hooks, onReady = one.onReady] {
        if (hooks) hooks->OnAssetReady();
        if (onReady) onReady(model);
    };
    if (!one.model) return arrive();
    const auto batch = Make<AssetBatch>(arrive);
    one.spec->dataSpec.Process(one.reply, *batch);
    batch->Download(graph);
}

}  // namespace Kelmo
