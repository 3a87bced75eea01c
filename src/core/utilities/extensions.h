// Small helpers that have no other home.
#pragma once

#include "core/engine.h"
#include "engine/objects/enums.h"
#include "engine/objects/random.h"
#include "engine/objects/unicode.h"
#include "engine/time/sequence.h"

#include <string>
#include <utility>

namespace Kelmo {

// At most `length` characters long; "..." stands for what is left out.
std::string StringEllipse(const std::string& text, std::size_t length);

// Where `value` lies between the first two numbers, told between the last two; also beyond them.
constexpr float Remap(float value, float from1, float to1, float from2, float to2) {
    return (value - from1) / (to1 - from1) * (to2 - from2) + from2;
}

template <class List>
void Shuffle(List& list) {
    for (int left = static_cast<int>(list.size()); left > 1; --left)
        std::swap(list[Random::Below(left)], list[left - 1]);
}

template <class Map>
typename Map::mapped_type GetValueOrDefault(const Map& map, const typename Map::key_type& key,
                                            typename Map::mapped_type defaultValue = {}) {
    const auto found = map.find(key);
    return found == map.end() ? std::move(defaultValue) : found->second;
}

template <class E>
std::optional<E> FindValueIgnoringCase(std::string_view name) {
    for (int i = 0; i < enumSize<E>; ++i)
        if (!name.empty() && EqualIgnoringCase(NameOf(static_cast<E>(i)), name)) return static_cast<E>(i);
    return std::nullopt;
}

// A sequence that is paused or over is left alone.
inline bool IsPlayingCheck(const Ref<Sequence>& sequence) { return sequence && sequence->IsPlaying(); }
bool SafeKill(const Ref<Sequence>&, bool complete = false);  // whether there was something to end

}  // namespace Kelmo
