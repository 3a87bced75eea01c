#include "core/builders/entity_pool.h"
#include "engine/objects/format.h"
#include "engine/scene/stage.h"

namespace Kelmo {

namespace {

// On every copy: where it goes back to.
class PoolMemberComponent : public Component {
    DESCRIBED
public:
    Weak<Pool> assignedPool;
};
DESCRIBE(PoolMemberComponent)

}  // namespace

Pool::Pool(std::string templateRef, int poolSize, Node& objectParent)
    : templateRef(std::move(templateRef)), objectParent(objectParent) {
    for (int i = 0; i < poolSize; ++i) Despawn(InstantiateNewObject());
}

Ref<Node> Pool::InstantiateNewObject() {
    const Ref<Node> made = objectParent->stage.templates.Instantiate(templateRef, *objectParent);
    made->name = FormatText("{0}_{1}", templateRef, poolMemberId++);
    made->Add<PoolMemberComponent>().assignedPool = Ref<Pool>(*this);
    return made;
}

Ref<Node> Pool::Spawn(Vec3 position, Vec3 rotation, Node* parent) {
    if (!objectParent && parent) objectParent = *parent;
    std::erase(pooledObjects, nullptr);  // some may have gone with their scene
    if (pooledObjects.empty()) Despawn(InstantiateNewObject());  // so that it, too, has its place when it awakes
    const Ref<Node> object = pooledObjects.front();
    pooledObjects.pop_front();
    object->rotation = rotation;
    object->SetStagePosition(position);
    object->SetActive(true);
    return object;
}

void Pool::Despawn(const Ref<Node>& object) {
    object->SetActive(false);
    pooledObjects.push_back(object);
}

void Pool::Destroy() {
    for (const Ref<Node>& object : std::exchange(pooledObjects, {}))
        if (object) object->Destroy();
}

void EntityPool::PreloadEntities(const std::string& entity, int poolSize, Node& objectParent) {
    Ref<Pool>& pool = pools[entity];
    if (!pool) pool = Make<Pool>(entity, poolSize, objectParent);
}

Ref<Node> EntityPool::InstantiateEntity(const std::string& entity, Vec3 position, Vec3 rotation, Node& objectParent) {
    constexpr int DefaultPoolSize = 20;
    PreloadEntities(entity, DefaultPoolSize, objectParent);
    return pools[entity]->Spawn(position, rotation, &objectParent);
}

void EntityPool::ReclaimEntity(const Ref<Node>& object) {
    if (!object) return;
    const Ref<PoolMemberComponent> member = object->Get<PoolMemberComponent>();
    if (const Ref<Pool> pool = member ? member->assignedPool.Lock() : nullptr)
        pool->Despawn(object);
    else
        object->Destroy();
}

void EntityPool::ReleaseAllPools() {
    for (const auto& [entity, pool] : std::exchange(pools, {})) pool->Destroy();
}

}  // namespace Kelmo
