#include "core/modelizer.h"

namespace Kelmo {

static SmartLogger& modelizerLog = SmartLogger::GetLogger<Modelizer>();

void Modelizer::Modelize(Object& target, const Json& source) {
    for (const std::string& fault : Fill(target, source)) modelizerLog.Error(fault);
}

Ref<Object> Modelizer::Modelize(const ClassInfo& type, const Json& source) {
    const Ref<Object> target = Resolve(type, source);
    Modelize(*target, source);
    return target;
}

void Modelizer::FlushCache(const ClassInfo& type) {
    const auto found = caches.find(&type);
    if (found == caches.end()) return;
    for (const auto& [key, object] : std::exchange(found->second.cache, {})) found->second.poolManager.Release(object);
}

Ref<Object> Modelizer::Resolve(const ClassInfo& type, const Json& source) {
    const auto mark = std::ranges::find(type.members, Role::Modelize, &Member::role);
    if (mark == type.members.end()) return type.make();
    CacheManager& manager = CacheOf(type, mark->text);
    const auto key = source.find(mark->text);
    if (key == source.end()) {
        modelizerLog.Error("{0} without \"{1}\"", type.name, mark->text);
        return type.make();
    }
    Ref<IPoolableObject>& object = manager.cache[key->is_string() ? key->get<std::string>() : ToText(*key)];
    if (!object) object = manager.poolManager.Resolve();
    return object.As<Object>();
}

Modelizer::CacheManager& Modelizer::CacheOf(const ClassInfo& type, std::string_view keyField) {
    const auto found = caches.find(&type);
    if (found != caches.end()) return found->second;
    if (!type.make().As<IPoolableObject>())
        throw std::logic_error("[Modelize] able class should implement IPoolableObject interface");
    if (!HasField(type, keyField))
        throw std::logic_error(FormatText("keyField \"{0}\" not defined in the model \"{1}\"", keyField, type.name));
    const auto createInstance = [&type] { return type.make().As<IPoolableObject>(); };
    return caches.emplace(&type, CacheManager{{}, PoolManager<IPoolableObject>(20, createInstance)}).first->second;
}

}  // namespace Kelmo
