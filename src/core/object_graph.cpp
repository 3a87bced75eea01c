#include "core/object_graph.h"

namespace Kelmo {

static std::string KeyOf(std::string_view name, std::string_view type) {
    return std::string("/").append(name).append("/").append(type);
}

ObjectGraph::~ObjectGraph() {
    for (auto& [key, provider] : providers)
        if (provider.made)
            if (const Ref<Object> object = provider.made->AsObject()) object->ReleaseFields();
}

void ObjectGraph::RegisterModule(const Ref<Object>& module) {
    for (const Member& member : module->Class().members) {
        if (member.role != Role::Provider) continue;
        auto create = [module, provide = member.provide](ObjectGraph& graph) { return provide(*module, graph); };
        providers[KeyOf(member.text, member.type)] = {create, member.singleton, {}};
    }
}

void ObjectGraph::InjectFields(Object& target) {
    for (const Member& member : target.Class().members)
        if (member.role == Role::Inject) member.inject(target, *this, member.text);
}

Payload ObjectGraph::Instance(std::string_view name, std::string_view type, const ClassInfo* described) {
    const std::string key = KeyOf(name, type);
    auto found = providers.find(key);
    if (found == providers.end()) {
        if (!described || !described->create)
            throw std::runtime_error(key + " requested implementation, but no provider exists.");
        auto create = [described](ObjectGraph& graph) {
            Payload made = described->create(graph);
            graph.InjectFields(*made.As<Ref<Object>>());
            return made;
        };
        found = providers.emplace(key, Provider{create, described->singleton, {}}).first;
    }
    Provider& provider = found->second;  // stays in place while others are added
    if (provider.made) return *provider.made;
    Payload made = provider.create(*this);
    if (provider.singleton) provider.made = made;
    return made;
}

}  // namespace Kelmo

Engine::Payload Engine::detail::Resolve(ObjectGraph& graph, std::string_view name, std::string_view type,
                                        const ClassInfo* described) {
    return graph.Instance(name, type, described);
}
