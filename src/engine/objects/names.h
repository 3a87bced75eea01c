// Names of types and members as the compiler spells them, at compile time.
#pragma once

#include <algorithm>
#include <array>
#include <string_view>

namespace Engine {

// A text that a template can take: Named<Ref<IApiService>, "SafeOAuth2">.
template <std::size_t size>
struct ConstantText {
    consteval ConstantText(const char (&text)[size]) { std::copy_n(text, size, characters); }
    constexpr operator std::string_view() const { return {characters, size - 1}; }

    char characters[size];
};

namespace detail {

template <class T>
consteval std::string_view RawTypeName() {
    std::string_view text = __PRETTY_FUNCTION__;  // "... [T = a::B]"
    text.remove_prefix(text.find("T = ") + 4);
    return text.substr(0, text.find_first_of(";]"));
}

template <auto member>
consteval std::string_view RawMemberName() {
    std::string_view text = __PRETTY_FUNCTION__;  // "... [member = &a::B::name]"
    text = text.substr(0, text.rfind(']'));
    return text.substr(text.rfind(':') + 1);
}

template <class T>
struct DottedName {
    static constexpr auto raw = RawTypeName<T>();
    static constexpr auto dotted = [] {
        struct { std::array<char, raw.size() + 1> text{}; std::size_t size = 0; } out;
        for (std::size_t i = 0; i < raw.size(); ++i) {
            if (raw[i] == ':') ++i;
            out.text[out.size++] = raw[i] == ':' ? '.' : raw[i];
        }
        return out;
    }();
};

}  // namespace detail

// "Kelmo.Tile" for Kelmo::Tile.
template <class T>
inline constexpr std::string_view typeName{detail::DottedName<T>::dotted.text.data(),
                                           detail::DottedName<T>::dotted.size};

// "href" for &Route::href.
template <auto member>
inline constexpr std::string_view memberName = detail::RawMemberName<member>();

}  // namespace Engine
