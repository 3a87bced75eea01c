#include "app/navigation/component_ref_mapper.h"

namespace Kelmo {

DESCRIBE(ComponentRefMapper, json<&T::components>())

void ComponentRefMapper::OnLoaded(Assets&) {
    for (const ClassEntry* entry = ClassEntry::first; entry; entry = entry->next)
        for (const Member& member : entry->info.members)
            if (member.role == Role::Fact && member.type == typeName<HrefType>)
                ModelTypeMap.emplace(member.tell().As<HrefType>().name, &entry->info);
}

const std::string* ComponentRefMapper::TryGetAssetReference(const Route& route) const {
    const auto found = components.find(route.RouteTemplateAddress());
    return found != components.end() ? &found->second : nullptr;
}

}  // namespace Kelmo
