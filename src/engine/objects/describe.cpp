#include "engine/objects/describe.h"

#include <unordered_map>

namespace Engine {

static void ReleaseFieldsOf(const ClassInfo& info, Object& object) {
    for (const Member& member : info.members) {
        if (member.role == Role::Base) ReleaseFieldsOf(member.base(), object);
        if (member.release) member.release(object);
    }
}

void Object::ReleaseFields() { ReleaseFieldsOf(Class(), *this); }

const ClassInfo* FindClass(std::string_view name) {
    static const auto classes = [] {
        std::unordered_map<std::string_view, const ClassInfo*> byName;
        for (const ClassEntry* entry = ClassEntry::first; entry; entry = entry->next) {
            const std::string_view fullName = entry->info.name;
            byName[fullName] = &entry->info;
            byName[fullName.substr(fullName.rfind('.') + 1)] = &entry->info;
        }
        return byName;
    }();
    const auto found = classes.find(name);
    return found == classes.end() ? nullptr : found->second;
}

}  // namespace Engine
