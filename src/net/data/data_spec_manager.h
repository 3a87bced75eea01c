// Makes models of replies: each "type" has a class, and each address the one object that all share who load it.
//
// What comes with one reply may come in any order: first all of it is filled, then each model looks for those that it
// names, and only then do others hear of them. What one listener throws hurts nobody else.
#pragma once

#include "core/modelizer.h"
#include "core/object_graph.h"
#include "net/data/cached_api_manager.h"
#include "net/data/data_spec.h"

namespace Kelmo {

class DataSpecManager {
public:
    using OnReady = std::function<void(const Ref<Object>& model)>;

    DataSpecManager(ObjectGraph&, Ref<IModelizer>);

    const ClassInfo* GetType(const std::string& href_type) const;  // null when no class has told of it
    std::string GetHrefType(const ClassInfo&) const;

    Ref<Object> Find(const std::string& url) const;
    void Process(const std::vector<CacheEntry>& preFetched);
    void ProcessResponse(const std::string& url, const Json& reply, const std::vector<CacheEntry>& preFetched,
                         const OnReady&);  // null when the reply is no model
    void Flush() { cache.clear(); }

private:
    struct DataSpec_Impl {
        const ClassInfo& TargetType;
        DataSpec dataSpec;
    };

    struct Filled;

    const DataSpec_Impl* SpecOf(const std::string& url, const Json& reply) const;
    Filled Fill(const std::string& url, const Json& reply);
    std::vector<Filled> Fill(const std::vector<CacheEntry>& preFetched);
    void Finish(const std::vector<Filled>&);
    void FetchAssets(const Filled&);

    SmartLogger& logger = SmartLogger::GetLogger<DataSpecManager>();
    ObjectGraph& graph;
    const Ref<IModelizer> modelizer;
    std::map<std::string, DataSpec_Impl> dataSpecs;
    std::map<std::string, Ref<Object>> cache;
};

}  // namespace Kelmo
