#include "net/data/data_spec_manager.h"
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

void DataSpecManager::ProcessResponse(const std::string& url, const Json& reply, const OnReady& onReady) {
    const DataSpec_Impl* spec = SpecOf(url, reply);
    if (!spec) return onReady(nullptr);
    const Ref<Object> known = Find(url);
    const Ref<Object> model = known && &known->Class() == &spec->TargetType ? known : graph.Get(spec->TargetType);
    auto* const hooks = dynamic_cast<IDataModel*>(model.Get());
    if (hooks) hooks->OnBeforeModelize();
    modelizer->Modelize(*model, reply);
    if (hooks) hooks->OnModelized(reply);

    const auto batch = Make<AssetBatch>([model, hooks, onReady] {
        if (hooks) hooks->OnAssetReady();
        onReady(model);
    });
    spec->dataSpec.Process(reply, *batch);
    batch->Download(graph);
    if (!dynamic_cast<IDataNoCacheModel*>(model.Get())) cache[url] = model;
}

}  // namespace Kelmo
