#include "core/object_graph.h"
#include "engine/scene/node.h"

namespace Kelmo {

ObjectGraph::~ObjectGraph() {
    for (auto& [key, provider] : providers)
        if (provider.made)
            if (const Ref<Object> object = provider.made->AsObject()) object->ReleaseFields();
    if (main == this) main = nullptr;
}

std::unique_ptr<ObjectGraph> ObjectGraph::Create(const Ref<Object>& mainModule) {
    auto graph = std::make_unique<ObjectGraph>();
    graph->RegisterModule(mainModule);
    return graph;
}

Ref<Object> ObjectGraph::Get(const ClassInfo& type) {
    return Engine::detail::Resolve(*this, {}, type.name, &type).AsObject();
}

void ObjectGraph::Resolve(Object& target) {
    for (const Member& member : target.Class().members)
        if (member.role == Role::Inject) member.inject(target, *this, member.text);
}

void ObjectGraph::RegisterModule(const Ref<Object>& module) {
    RegisterModule(module->Class(), [module] { return module; });
}

void ObjectGraph::RegisterModule(const ClassInfo& type, const std::function<Ref<Object>()>& module) {
    if (!type.isModule)
        throw IOCException(FormatText("In order to be a Module {0} should have [SingletonModule] attribute", type.name));
    for (const Member& member : type.members) {
        if (member.role != Role::Provider) continue;
        auto create = [module, provide = member.provide](ObjectGraph& graph) { return provide(*module(), graph); };
        providers[KeyOf(member.text, member.type)] = {create, member.singleton};
    }
}

void ObjectGraph::RegisterDataProvider(const DataProviderItem& item) {
    auto create = [target = item.target](ObjectGraph&) { return Payload(target); };
    providers.try_emplace(KeyOf(item.name, item.target->Class().name), Provider{create});
}

void ObjectGraph::UnRegisterDataProvider(const DataProviderItem& item) {
    providers.erase(KeyOf(item.name, item.target->Class().name));
}

void ObjectGraph::RegisterUiSlotProvider(const UiSlotItem& item) { RegisterDataProvider({item.name, item.target}); }

void ObjectGraph::UnRegisterUiSlotProvider(const UiSlotItem& item) { UnRegisterDataProvider({item.name, item.target}); }

std::string ObjectGraph::KeyOf(std::string_view name, std::string_view type) {
    return std::string("/").append(name).append("/").append(type);
}

ObjectGraph::Provider& ObjectGraph::ProviderOf(const std::string& key, const ClassInfo* described) {
    const auto found = providers.find(key);
    if (found != providers.end()) return found->second;
    if (!described || !described->create)
        throw IOCException(key + " requested implementation, but no provider exists.");
    auto create = [described](ObjectGraph& graph) {
        Payload made = described->create(graph);
        graph.Resolve(*made.AsObject());
        return made;
    };
    return providers.emplace(key, Provider{create, described->singleton}).first->second;
}

Payload ObjectGraph::Instance(const std::string& key, Provider& provider) {
    if (provider.made) return *provider.made;
    if (provider.isCreating) throw IOCException(key + " needs itself to be made");
    struct Creating {
        bool& flag;
        ~Creating() { flag = false; }
    } creating{provider.isCreating = true};
    Payload made = provider.create(*this);
    if (provider.singleton) provider.made = made;
    return made;
}

}  // namespace Kelmo

Engine::Payload Engine::detail::Resolve(ObjectGraph& graph, std::string_view name, std::string_view type,
                                        const ClassInfo* described) {
    const std::string key = ObjectGraph::KeyOf(name, type);
    return graph.Instance(key, graph.ProviderOf(key, described));
}
