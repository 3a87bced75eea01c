// Dependency injection: a name and a type lead to a provider, and the provider to an object.
#pragma once

#include "core/engine.h"
#include "engine/objects/describe.h"

#include <functional>
#include <optional>
#include <unordered_map>

namespace Kelmo {

class ObjectGraph {
public:
    ObjectGraph() = default;
    ~ObjectGraph();
    static inline ObjectGraph* main = nullptr;

    // A concrete class that nobody provides is built on demand; an interface then is an error.
    template <class T>
    T Get(std::string_view name = {}) {
        return Engine::detail::Resolve<T>(*this, name);
    }

    void RegisterModule(const Ref<Object>& module);
    void InjectFields(Object& target);
    Payload Instance(std::string_view name, std::string_view type, const ClassInfo* described);

private:
    struct Provider {
        std::function<Payload(ObjectGraph&)> create;
        bool singleton = false;
        std::optional<Payload> made;
    };

    std::unordered_map<std::string, Provider> providers;
};

// An injected field that asks the main graph only when it is first used.
template <class T>
class Lazy {
public:
    Lazy() = default;
    explicit Lazy(std::string_view name) : name(name) {}

    void Prepare() {
        if (!target) target = ObjectGraph::main->Get<Ref<T>>(name);
    }
    T* operator->() {
        Prepare();
        return target.Get();
    }

private:
    std::string_view name;
    Ref<T> target;
};

}  // namespace Kelmo

template <class T>
inline constexpr bool Engine::detail::holdsRefs<Kelmo::Lazy<T>> = true;
