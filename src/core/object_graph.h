// Dependency injection: a type and a name lead to a provider, and the provider to an object.
//
// Modules bring providers. A concrete class that nobody provides is built on demand, with its constructor's
// dependencies and its injected fields; it is kept if it is described as a singleton.
#pragma once

#include "core/engine.h"
#include "engine/objects/describe.h"

#include <functional>
#include <optional>
#include <unordered_map>

namespace Engine {
class Node;
}

namespace Kelmo {

struct IOCException : std::runtime_error {
    using runtime_error::runtime_error;
};

struct DataProviderItem {
    std::string name;
    Ref<Object> target;
};

struct UiSlotItem {
    std::string name;
    Ref<Node> target;
};

class ObjectGraph : public Injector {
public:
    ObjectGraph() = default;
    ~ObjectGraph() override;
    static std::unique_ptr<ObjectGraph> Create(const Ref<Object>& mainModule);
    static inline ObjectGraph* main = nullptr;  // of the scene that runs; null between two scenes

    // Objects come as a Ref, plain values as themselves.
    template <class T>
    using Provided = std::conditional_t<std::is_polymorphic_v<T> || std::derived_from<T, Engine::RefTarget>, Ref<T>, T>;
    template <class T>
    Provided<T> Get(std::string_view name = {}) {
        return Engine::detail::Resolve<Provided<T>>(*this, name);
    }
    template <class T>
    Provided<T> GetOrDefault(std::string_view name) {  // never builds anything that nobody provides
        return providers.contains(KeyOf(name, typeName<T>)) ? Get<T>(name) : Provided<T>();
    }
    Ref<Object> Get(const ClassInfo&);
    void Resolve(Object& target);  // fills the injected fields of an object that the graph did not make

    // Of two providers for one type and name, the one that was registered last serves it.
    void RegisterModule(const Ref<Object>& module);
    template <class... Modules>
    void RegisterModules() {  // built when they are first needed
        (RegisterModule(Modules::Description(), [this] { return Ref<Object>(Get<Modules>()); }), ...);
    }
    template <class T>
    void Provide(const Ref<T>& object, std::string_view name = {}) {
        providers[KeyOf(name, typeName<T>)] = {.create = nullptr, .singleton = true, .made = object};
    }

    // Under the run-time class of the target. Here the first one stays.
    void RegisterDataProvider(const DataProviderItem&);
    void UnRegisterDataProvider(const DataProviderItem&);
    void RegisterUiSlotProvider(const UiSlotItem&);
    void UnRegisterUiSlotProvider(const UiSlotItem&);

private:
    struct Provider {
        std::function<Payload()> create;
        bool singleton = false;
        bool isOnDemand = false;  // nobody has provided it: the class itself says how to make one
        bool isCreating = false;
        std::optional<Payload> made = {};
    };

    static std::string KeyOf(std::string_view name, std::string_view type);
    void RegisterModule(const ClassInfo&, std::function<Ref<Object>()> module);
    Payload Instance(std::string_view name, std::string_view type, const ClassInfo* described) override;
    Provider& ProviderOf(const std::string& key, const ClassInfo* described);

    std::unordered_map<std::string, Provider> providers;
};

}  // namespace Kelmo
