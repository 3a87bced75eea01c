// Makes and fills models from the server's replies. A model is a class whose fields are described with json<>();
// what a reply lacks keeps its value, and what cannot be read is logged.
//
// A class that says modelize() has one object for each "id": a later reply about the same thing updates it.
#pragma once

#include "core/pool_manager.h"
#include "engine/objects/json.h"

namespace Kelmo {

class IModelizer {
public:
    virtual ~IModelizer() = default;

    virtual void Modelize(Object& target, const Json& source) = 0;
    template <class M>
    Ref<M> Modelize(const Json& source) {
        return Modelize(M::Description(), source).template As<M>();
    }
    virtual Ref<Object> Modelize(const ClassInfo&, const Json& source) = 0;

    // Objects that have been handed out may be used again for others from here on.
    template <class M>
    void FlushCache() {
        FlushCache(M::Description());
    }
    virtual void FlushCache(const ClassInfo&) = 0;
};

class Modelizer : public IModelizer {
public:
    using IModelizer::FlushCache;
    using IModelizer::Modelize;
    void Modelize(Object& target, const Json& source) override;
    Ref<Object> Modelize(const ClassInfo&, const Json& source) override;
    void FlushCache(const ClassInfo&) override;

private:
    struct CacheManager {
        std::map<std::string, Ref<IPoolableObject>> cache;
        PoolManager<IPoolableObject> poolManager;
    };

    Ref<Object> Resolve(const ClassInfo&, const Json& source);
    CacheManager& CacheOf(const ClassInfo&, std::string_view keyField);

    std::map<const ClassInfo*, CacheManager> caches;
};

}  // namespace Kelmo
