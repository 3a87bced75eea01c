#pragma once

#include <cmath>
#include <type_traits>

namespace Engine {

// Where a value is on its way to another one. What knows no halves, such as a text, changes at the end.
template <class Value>
Value Between(const Value& start, const Value& end, float progress) {
    if (progress == 1) return end;  // exactly
    if constexpr (std::is_integral_v<Value> && !std::is_same_v<Value, bool>)
        return static_cast<Value>(std::nearbyint(start + (end - start) * progress));
    else if constexpr (!std::is_same_v<Value, bool> && requires { start + (end - start) * progress; })
        return start + (end - start) * progress;
    else
        return progress < 1 ? start : end;
}

}  // namespace Engine
