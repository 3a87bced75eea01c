// Names of enumeration values, found by the compiler: NameOf(Side::left) is "left".
#pragma once

#include "engine/objects/names.h"

#include <optional>
#include <type_traits>
#include <utility>

namespace Engine {

// Values from 0 up to this are known by name; say more for an enumeration that has more.
template <class E>
inline constexpr int enumSize = 64;

namespace detail {

template <auto value>
consteval std::string_view ValueName() {
    std::string_view text = __PRETTY_FUNCTION__;  // "... [value = a::Side::left]", or "(a::Side)7" if there is no 7
    text.remove_prefix(text.rfind("value = ") + 8);
    return text.starts_with('(') ? "" : text.substr(text.rfind(':') + 1, text.rfind(']') - text.rfind(':') - 1);
}

template <class E>
inline constexpr auto valueNames = []<int... values>(std::integer_sequence<int, values...>) {
    return std::array<std::string_view, sizeof...(values)>{ValueName<static_cast<E>(values)>()...};
}(std::make_integer_sequence<int, enumSize<E>>());

}  // namespace detail

template <class E>
    requires std::is_enum_v<E>
constexpr std::string_view NameOf(E value) {
    const auto index = static_cast<std::size_t>(value);
    return index < detail::valueNames<E>.size() ? detail::valueNames<E>[index] : "";
}

template <class E>
std::optional<E> FindValue(std::string_view name) {
    for (std::size_t i = 0; i < detail::valueNames<E>.size(); ++i)
        if (!name.empty() && detail::valueNames<E>[i] == name) return static_cast<E>(i);
    return std::nullopt;
}

}  // namespace Engine
