#include "engine/objects/object.h"
#include "engine/objects/format.h"

#include <unordered_map>

namespace Engine {

static void ReleaseFieldsOf(const ClassInfo& info, Object& object) {
    for (const Member& member : info.members) {
        if (member.role == Role::Base) ReleaseFieldsOf(member.base(), object);
        if (member.release) member.release(object);
    }
}

static bool IsOrExtends(const ClassInfo& info, const ClassInfo& wanted) {
    if (&info == &wanted) return true;
    for (const Member& member : info.members)
        if (member.role == Role::Base && IsOrExtends(member.base(), wanted)) return true;
    return false;
}

bool IsDescribedAs(const Object& object, const ClassInfo& wanted) { return IsOrExtends(object.Class(), wanted); }

void Object::ReleaseFields() { ReleaseFieldsOf(Class(), *this); }

namespace {

struct Bearer {
    const ClassInfo* info = nullptr;
    const ClassInfo* rival = nullptr;  // bears the same short name
};

// The lower one has the better claim to a short name.
std::pair<bool, long> RankOf(const ClassInfo& info) {
    const bool isOfTest = info.name.find("(anonymous") != info.name.npos;
    return {isOfTest, isOfTest ? 0 : std::ranges::count(info.name, '.')};
}

void AddShortName(Bearer& bearer, const ClassInfo& info) {
    if (!bearer.info || RankOf(info) < RankOf(*bearer.info))
        bearer = {&info};
    else if (RankOf(info) == RankOf(*bearer.info))
        bearer.rival = &info;
}

std::unordered_map<std::string_view, Bearer> NamesOfClasses() {
    std::unordered_map<std::string_view, Bearer> names;
    for (const ClassEntry* entry = ClassEntry::first; entry; entry = entry->next) {
        const std::string_view fullName = entry->info.name;
        names[fullName] = {&entry->info};
        for (auto dot = fullName.find('.'); dot != fullName.npos; dot = fullName.find('.', dot + 1))
            AddShortName(names[fullName.substr(dot + 1)], entry->info);
    }
    return names;
}

}  // namespace

// A class in an inner namespace gives way to one further out, and is then called by that namespace: "Junior.Button".
const ClassInfo* FindClass(std::string_view name) {
    static const auto names = NamesOfClasses();
    const auto found = names.find(name);
    if (found == names.end()) return nullptr;
    const auto& [info, rival] = found->second;
    if (rival)
        throw std::invalid_argument(
            FormatText("{0} may be {1} or {2}: write the full name", name, info->name, rival->name));
    return info;
}

}  // namespace Engine
