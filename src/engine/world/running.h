// The components of one class that are running, as stage.Shared<Running<T>>(). They add and remove themselves.
#pragma once

#include "engine/scene/stage.h"

namespace Engine {

template <class T>
class Running {
public:
    void Add(T& component) { all.push_back(&component); }
    void Remove(T& component) { std::erase(all, &component); }

    // In the order in which they were switched on.
    std::vector<Ref<T>> In(const Node* worldNode) const {
        std::vector<Ref<T>> found;
        for (T* const component : all)
            if (component->node->WorldNode() == worldNode) found.push_back(*component);
        return found;
    }

private:
    std::vector<T*> all;
};

}  // namespace Engine
