// Makes models of replies: each "type" has a class, and each address the one object that all share who load it.
#pragma once

#include "core/modelizer.h"
#include "core/object_graph.h"
#include "net/data/data_spec.h"

namespace Kelmo {

class DataSpecManager {
public:
    using OnReady = std::function<void(const Ref<Object>& model)>;

    DataSpecManager(ObjectGraph&, Ref<IModelizer>);

    const ClassInfo* GetType(const std::string& href_type) const;  // null when no class has told of it
    std::string GetHrefType(const ClassInfo&) const;

    Ref<Object> Find(const std::string& url) const;
    void ProcessResponse(const std::string& url, const Json& reply, const OnReady&);  // null when it is no model
    void Flush() { cache.clear(); }

private:
    struct DataSpec_Impl {
        const ClassInfo& TargetType;
        DataSpec dataSpec;
    };

    const DataSpec_Impl* SpecOf(const std::string& url, const Json& reply) const;

    SmartLogger& logger = SmartLogger::GetLogger<DataSpecManager>();
    ObjectGraph& graph;
    const Ref<IModelizer> modelizer;
    std::map<std::string, DataSpec_Impl> dataSpecs;
    std::map<std::string, Ref<Object>> cache;
};

}  // namespace Kelmo
