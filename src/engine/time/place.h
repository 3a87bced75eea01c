// How tweens reach the values of their targets, and where they are on the way; see tween.h.
#pragma once

#include "engine/objects/between.h"
#include "engine/objects/ref.h"

namespace Engine::detail {

template <auto... path>
struct Place {
    static decltype(auto) Get(auto& target) { return (target.*....*path); }
    static void Set(auto& target, const auto& value) { (target.*....*path) = value; }
};

template <auto get, auto set>
    requires std::is_member_function_pointer_v<decltype(get)>
struct Place<get, set> {
    static decltype(auto) Get(auto& target) { return (target.*get)(); }
    static void Set(auto& target, const auto& value) { (target.*set)(value); }
};

template <class Target, auto... path>
using ValueAt = std::remove_cvref_t<decltype(Place<path...>::Get(std::declval<Target&>()))>;

// What a punch adds, as a share of its strength: swings to either side, each weaker than the one before.
float PunchAt(float progress, float swings, float elasticity);

struct Way {
    float x, y;
};
Way ShakeAt(float progress, float swings);

}  // namespace Engine::detail
