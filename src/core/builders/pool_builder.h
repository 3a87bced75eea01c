// Short-lived things of one kind, such as sparks: released ones are hidden and go out again, the oldest first.
#pragma once

#include "core/engine.h"
#include "engine/scene/stage.h"

#include <deque>

namespace Kelmo {

template <class T>
class PoolBuilder {
public:
    PoolBuilder(std::string itemTemplate, Node& target, std::function<void(T&)> resetObject = nullptr)
        : itemTemplate(std::move(itemTemplate)), target(target), resetObject(std::move(resetObject)) {}

    Ref<T> Get() {
        if (pool.empty()) return target->stage.templates.Instantiate(itemTemplate, *target)->template Get<T>();
        const Ref<T> oldest = pool.front();
        pool.pop_front();
        if (resetObject) resetObject(*oldest);
        oldest->node->SetActive(true);
        return oldest;
    }
    void Release(const Ref<T>& pooledObject) {
        pooledObject->node->SetActive(false);
        pool.push_back(pooledObject);
    }

private:
    std::string itemTemplate;
    Ref<Node> target;
    std::function<void(T&)> resetObject;
    std::deque<Ref<T>> pool;
};

}  // namespace Kelmo
