#pragma once

#include "core/utilities/extensions.h"

#include <map>

namespace Kelmo::DictionaryExtensions {

// A map keeps the order of its keys, so its entries come back as a list.
template <class Key, class Value>
[[nodiscard]] std::vector<std::pair<Key, Value>> Shuffle(const std::map<Key, Value>& map) {
    std::vector<std::pair<Key, Value>> entries(map.begin(), map.end());
    Kelmo::Shuffle(entries);
    return entries;
}

}  // namespace Kelmo::DictionaryExtensions
