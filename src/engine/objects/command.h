// A command of the message bus: its text, and what it carries.
//
//     inline constexpr Command<Ref<Route>> cmd_LoadScreen{"cmd://screenstack/load/screen"};
//     inline constexpr Command<> cmd_Back{"cmd://screenstack/back"};
//
// Whoever publishes it with something else, or takes something else from it, does not compile. What it carries need
// only be declared where the command stands. It is a text to all who ask for one: servers, templates and animations
// name commands by it.
#pragma once

#include "engine/objects/payload.h"

#include <concepts>

namespace Engine {

namespace detail {

constexpr std::string_view CheckedCommand(std::string_view text) {
    for (std::string_view scheme : {"cmd://", "model://", "anim://", "sfx://", "cmd/"})
        if (text.starts_with(scheme) && text.size() > scheme.size()) return text;
    throw "a bus command begins with cmd://, model://, anim:// or sfx://";
}

// Whether a payload that is made of the one can be read as the other: the rules of Payload::Find, at compile time.
template <class Given, class Wanted>
inline constexpr bool isReadAs = std::is_same_v<Given, Wanted> || std::is_same_v<Wanted, Payload>;
template <class Given>
inline constexpr bool isReadAs<Given, std::string> = std::is_convertible_v<Given, std::string_view>;
template <class Given, class Wanted>
    requires std::is_arithmetic_v<Given> && std::is_arithmetic_v<Wanted>
inline constexpr bool isReadAs<Given, Wanted> = std::is_same_v<Given, bool> == std::is_same_v<Wanted, bool> &&
                                                (std::is_integral_v<Given> || std::is_floating_point_v<Wanted>);
template <class Given, class Wanted>
inline constexpr bool isReadAs<Ref<Given>, Ref<Wanted>> = [] {
    if constexpr (std::is_same_v<Given, Wanted> || std::is_same_v<Wanted, Object>)
        return true;
    else
        return std::derived_from<Given, Wanted>;
}();

// An object whose class is only declared would not travel as an object: include its header.
template <class Given>
inline constexpr bool isWhole = true;
template <class Given>
inline constexpr bool isWhole<Ref<Given>> = sizeof(Given) > 0;

}  // namespace detail

template <class Carried = void>
class Command : public std::string_view {
public:
    consteval Command(const char* text) : std::string_view(detail::CheckedCommand(text)) {}

    // What is published with it.
    Payload With() const {
        static_assert(std::is_void_v<Carried>, "this command carries something: publish it, too");
        return {};
    }
    template <class Given>
    Payload With(const Given& given) const {
        static_assert(!std::is_void_v<Carried>, "this command carries nothing");
        static_assert(std::is_void_v<Carried> || detail::isReadAs<Given, Carried>,
                      "this command carries something else");
        static_assert(detail::isWhole<Given>);
        return given;
    }
};

}  // namespace Engine
