// Released objects that wait for their next use: the last one released is the first to go out again.
#pragma once

#include "core/smart_logger.h"

namespace Kelmo {

class IPoolableObject {
public:
    virtual ~IPoolableObject() = default;
    virtual void Release() = 0;  // becomes like new
};

template <class T>
class PoolManager {
public:
    explicit PoolManager(std::size_t poolSize, std::function<Ref<T>()> createInstance = [] { return Make<T>(); })
        : poolSize(poolSize), createInstance(std::move(createInstance)) {
        logger.Debug("Constructor of PoolManager for type: {0}", typeName<PoolManager>);
    }

    Ref<T> Resolve() {
        if (pool.empty()) return createInstance();
        const Ref<T> last = pool.back();
        pool.pop_back();
        return last;
    }

    void Release(const Ref<T>& object) {
        object->Release();
        if (pool.size() < poolSize) return pool.push_back(object);
        logger.Info("Index ({0}) >= pool size ({1})", pool.size(), poolSize);
    }

private:
    SmartLogger& logger = SmartLogger::GetLogger<PoolManager>();
    const std::size_t poolSize;
    std::function<Ref<T>()> createInstance;
    std::vector<Ref<T>> pool;
};

}  // namespace Kelmo
