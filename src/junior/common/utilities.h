// Small helpers that keep no state.
#pragma once

#include "core/utilities/extensions.h"
#include "engine/scene/pointer.h"

#include <charconv>
#include <span>

namespace Kelmo::Junior {

namespace VectorUtils {

Vec3 GetCenterPoint(std::span<const Vec3>);  // zero of no points
Vec3 GenerateRandomXZ(int range);            // one of five places round the origin, most often right or behind

}  // namespace VectorUtils

namespace EnumHashUtility {

int GetStableHash(std::string_view input);  // of one or two letters; throws std::invalid_argument at anything else

template <class E>
    requires std::is_enum_v<E>
constexpr int ConvertToInt(E value) {
    return static_cast<int>(value);
}

// Of two to four values; unique as long as each lies below 50.
template <class... E>
    requires(sizeof...(E) >= 2 && sizeof...(E) <= 4)
constexpr int GetStableHash(E... values) {
    int hash = 0;
    ((hash = hash * 50 + ConvertToInt(values)), ...);
    return hash;
}

}  // namespace EnumHashUtility

// Who grips a thing with two fingers means one: the second is ignored there.
void LeaveToFirstFinger(Pointer&, const Node& thing);

// What the server means by a text: an enumerator's name in any case, or its number.
template <class E>
E ParseEnum(std::string_view text, E otherwise) {
    int number = -1;
    const bool isNumber = std::from_chars(text.begin(), text.end(), number).ptr == text.end();
    return FindValueIgnoringCase<E>(isNumber ? NameOf(static_cast<E>(number)) : text).value_or(otherwise);
}

}  // namespace Kelmo::Junior
