// Things that games make and take back many times a second, such as coins and walls: stage.Shared<EntityPool>()
//
//     const Ref<Node> coin = pool.InstantiateEntity("coin", place, {}, *level);
//     pool.ReclaimEntity(coin);
#pragma once

#include "core/engine.h"
#include "engine/scene/node.h"

#include <deque>

namespace Kelmo {

// Copies of one template. Those that are not in the game are switched off.
class Pool : public RefTarget {
public:
    Pool(std::string templateRef, int poolSize, Node& objectParent);

    // Places are on the stage. The parent counts only when the pool has lost its own.
    Ref<Node> Spawn(Vec3 position, Vec3 rotation = {}, Node* parent = nullptr);
    void Despawn(const Ref<Node>&);
    void Destroy();  // the copies that wait; those in the game stay there

private:
    Ref<Node> InstantiateNewObject();

    const std::string templateRef;
    std::deque<Ref<Node>> pooledObjects;
    Ref<Node> objectParent;
    int poolMemberId = 0;
};

class EntityPool {
public:
    void PreloadEntities(const std::string& entity, int poolSize, Node& objectParent);  // unless there are some
    Ref<Node> InstantiateEntity(const std::string& entity, Vec3 position, Vec3 rotation, Node& objectParent);
    static void ReclaimEntity(const Ref<Node>&);  // what comes from no pool is destroyed
    void ReleaseAllPools();

private:
    std::map<std::string, Ref<Pool>> pools;
};

}  // namespace Kelmo
