#include "core/object_graph.h"
#include "core/smart_logger.h"
#include "engine/scene/node.h"

namespace Kelmo {

ObjectGraph::~ObjectGraph() {
    for (auto& [key, provider] : providers) {
        const Ref<Object> object = provider.made ? provider.made->AsObject() : nullptr;
        if (object && object->Class().singleton) object->ReleaseFields();  // assets may serve the next scene, too
    }
    if (main == this) main = nullptr;
}

std::unique_ptr<ObjectGraph> ObjectGraph::Create(const Ref<Object>& mainModule) {
    auto graph = std::make_unique<ObjectGraph>();
    graph->RegisterModule(mainModule);
    return graph;
}

Ref<Object> ObjectGraph::Get(const ClassInfo& type) {
    return Instance({}, type.name, &type).AsObject();
}

void ObjectGraph::Resolve(Object& target) {
    for (const Member& member : target.Class().members)
        if (member.role == Role::Inject) member.inject(target, *this, member.text);
}

void ObjectGraph::RegisterModule(const Ref<Object>& module) {
    RegisterModule(module->Class(), [module] { return module; });
}

void ObjectGraph::RegisterModule(const ClassInfo& type, std::function<Ref<Object>()> module) {
    if (!type.isModule)
        throw IOCException(
            FormatText("In order to be a Module {0} should have [SingletonModule] attribute", type.name));
    for (const Member& member : type.members) {
        if (member.role != Role::Provider) continue;
        auto create = [this, &type, module, provide = member.provide] {
            if (const Ref<Object> alive = module()) return provide(*alive, *this);
            throw IOCException(FormatText("{0} has been destroyed and provides nothing any more", type.name));
        };
        providers[KeyOf(member.text, member.type)] = {create, member.singleton};
    }
}

void ObjectGraph::RegisterDataProvider(const DataProviderItem& item) {
    const std::string key = KeyOf(item.name, item.target->Class().name);
    auto create = [target = item.target] { return Payload(target); };
    const auto [entry, isNew] = providers.try_emplace(key, Provider{create});
    if (!isNew && entry->second.isOnDemand)
        SmartLogger::GetLogger<ObjectGraph>().Error("{0} was needed before it was registered: others have an empty one",
                                                    key);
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
    auto create = [this, described] {
        Payload made = described->create(*this);
        Resolve(*made.AsObject());
        return made;
    };
    return providers.emplace(key, Provider{create, described->singleton, true}).first->second;
}

Payload ObjectGraph::Instance(std::string_view name, std::string_view type, const ClassInfo* described) {
    const std::string key = KeyOf(name, type);
    Provider& provider = ProviderOf(key, described);
    if (provider.made) return *provider.made;
    if (provider.isCreating) throw IOCException(key + " needs itself to be made");
    struct Creating {
        bool& flag;
        ~Creating() { flag = false; }
    } creating{provider.isCreating = true};
    Payload made = provider.create();
    if (provider.singleton) provider.made = made;
    return made;
}

}  // namespace Kelmo
