// Keeps the objects in memory that were used last, up to a number of them.
#pragma once

#include "engine/objects/event.h"
#include "engine/scene/node.h"

#include <list>
#include <unordered_map>

namespace Kelmo {

template <class T>
class LRUCache {
public:
    explicit LRUCache(int maxCapacity) : maxCapacity(maxCapacity) {}

    // A key keeps its first object. The linked one is the node that shows it.
    void Insert(const std::string& key, const Ref<T>& data, const Ref<Engine::Node>& linkedObject = {});
    Ref<T> GetItem(const std::string& key);
    Ref<T> RemoveItem(const std::string& key);
    void Clear();  // also ends the objects whose node is there but switched off

    int Size() const { return int(entries.size()); }
    int MaxCapacity() const { return maxCapacity; }

    Event<const std::string& /*key*/> OnItemDeleted;

private:
    struct Entry {
        std::string key;
        Ref<T> data;
        Weak<Engine::Node> linkedObject;
    };
    using Position = typename std::list<Entry>::iterator;

    void MakeMostRecentlyUsed(Position entry) { entries.splice(entries.begin(), entries, entry); }
    Ref<T> RemoveUsed(Position);

    const int maxCapacity;
    std::list<Entry> entries;  // the one that was used last comes first
    std::list<Entry> pool;     // empty ones, so that a steady stream allocates nothing
    std::unordered_map<std::string, Position> positions;
};

template <class T>
void LRUCache<T>::Insert(const std::string& key, const Ref<T>& data, const Ref<Engine::Node>& linkedObject) {
    const auto known = positions.find(key);
    if (known != positions.end()) return MakeMostRecentlyUsed(known->second);
    if (Size() >= maxCapacity) RemoveUsed(std::prev(entries.end()));
    if (pool.empty()) pool.emplace_back();
    pool.front() = {key, data, linkedObject};
    entries.splice(entries.begin(), pool, pool.begin());
    positions[key] = entries.begin();
}

template <class T>
Ref<T> LRUCache<T>::GetItem(const std::string& key) {
    const auto known = positions.find(key);
    if (known == positions.end()) return nullptr;
    MakeMostRecentlyUsed(known->second);
    return known->second->data;
}

template <class T>
Ref<T> LRUCache<T>::RemoveItem(const std::string& key) {
    const auto known = positions.find(key);
    return known == positions.end() ? nullptr : RemoveUsed(known->second);
}

template <class T>
Ref<T> LRUCache<T>::RemoveUsed(Position entry) {
    OnItemDeleted(entry->key);
    positions.erase(entry->key);
    const Ref<T> data = std::exchange(*entry, {}).data;
    pool.splice(pool.begin(), entries, entry);
    return data;
}

template <class T>
void LRUCache<T>::Clear() {
    while (!entries.empty()) {
        const Engine::Node* const node = entries.back().linkedObject.Get();
        const bool isHidden = node && !node->IsActive();
        Ref<T> data = RemoveUsed(std::prev(entries.end()));
        if (isHidden) data.Destroy();
    }
}

}  // namespace Kelmo
