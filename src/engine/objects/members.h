// How the words of describe.h turn fields and methods into entries of the table.
#pragma once

#include "engine/objects/between.h"
#include "engine/objects/command.h"
#include "engine/objects/format.h"
#include "engine/objects/names.h"
#include "engine/objects/object.h"

#include <tuple>
#include <vector>

namespace Engine::detail {

template <class Member>
struct Traits;
template <class C, class F>
struct Traits<F C::*> {
    using Class = C;
    using Field = F;
};
template <class C, class R, class... A>
struct Traits<R (C::*)(A...)> {
    using Class = C;
    using Result = R;
    using Payload = std::remove_cvref_t<std::tuple_element_t<0, std::tuple<A..., void>>>;
    static constexpr std::size_t arity = sizeof...(A);
};

template <class T>
struct Target { using type = T; };
template <class T>
struct Target<Ref<T>> { using type = T; };

template <class T>
inline constexpr bool holdsRefs = false;
template <class T>
inline constexpr bool holdsRefs<Ref<T>> = true;
template <class T>
inline constexpr bool holdsRefs<std::vector<Ref<T>>> = true;

template <class T>
constexpr const ClassInfo* Described() {
    static_assert(sizeof(T) > 0, "include the header of what is injected");
    if constexpr (requires { T::Description(); })
        return &T::Description();
    else
        return nullptr;
}

template <class Field>
Field Resolve(Injector& graph, std::string_view name = {}) {
    using T = typename Target<Field>::type;
    return graph.Instance(name, typeName<T>, Described<T>()).template As<Field>();
}

// What a constructor or a provider method takes.
template <class Parameter>
std::remove_cvref_t<Parameter> Dependency(Injector& graph) {
    using Field = std::remove_cvref_t<Parameter>;
    if constexpr (requires { Field::dependency; })
        return Resolve<typename Field::Type>(graph, Field::dependency);
    else
        return Resolve<Field>(graph);
}

template <auto field>
auto& FieldOf(Object& self) {
    return static_cast<typename Traits<decltype(field)>::Class&>(self).*field;
}

template <class Field>
std::function<void(float progress)> Approach(Object& self, Field& field, const Setting& setting) {
    Field end = field;
    Read(setting, end);
    return [target = Weak<Object>(self), &field, start = field, end](float progress) {
        if (target.Get()) field = Between(start, end, progress);
    };
}

template <auto field>
consteval Member FieldMember(Role role, std::string_view text) {
    using F = typename Traits<decltype(field)>::Field;
    using T = typename Target<F>::type;
    Member m{.role = role, .name = memberName<field>, .text = text, .type = typeName<T>, .base = nullptr};
    if constexpr (holdsRefs<F>) m.release = [](Object& self) { FieldOf<field>(self) = F(); };
    return m;
}

template <auto field>
consteval Member Injected(std::string_view dependency) {
    using F = typename Traits<decltype(field)>::Field;
    Member m = FieldMember<field>(Role::Inject, dependency);
    m.inject = [](Object& self, Injector& graph, std::string_view name) {
        if constexpr (requires { F(name).Prepare(); })
            FieldOf<field>(self) = F(name);
        else
            FieldOf<field>(self) = Resolve<F>(graph, name);
    };
    return m;
}

template <auto field>
consteval Member Settable(Role role, std::string_view key) {
    Member m = FieldMember<field>(role, key.empty() ? memberName<field> : key);
    m.set = [](Object& self, const Setting& setting) { Read(setting, FieldOf<field>(self)); };
    if (role == Role::Property)
        m.approach = [](Object& self, const Setting& setting) { return Approach(self, FieldOf<field>(self), setting); };
    return m;
}

template <auto field>
consteval Member Fillable(std::string_view key) {
    Member m = FieldMember<field>(Role::Json, key.empty() ? memberName<field> : key);
    m.fill = [](Object& self, const JsonValue& value) { Read(value, FieldOf<field>(self)); };
    return m;
}

template <auto method>
consteval Member Provider(std::string_view dependency, bool singleton) {
    using M = Traits<decltype(method)>;
    constexpr auto provide = []<class C, class R, class... A>(R (C::*)(A...)) {
        return +[](Object& self, Injector& graph) {
            return Payload((static_cast<C&>(self).*method)(Dependency<A>(graph)...));
        };
    }(method);
    return {.role = Role::Provider, .singleton = singleton, .name = memberName<method>, .text = dependency,
            .type = typeName<typename Target<typename M::Result>::type>, .provide = provide};
}

// The text of a command, for a handler that takes this of it. Only commands that are mere texts can carry anything.
template <class Taken>
consteval std::string_view TextFor(std::string_view command) {
    return CheckedCommand(command);
}
template <class Taken, class Carried>
consteval std::string_view TextFor(const Command<Carried>& command) {
    static_assert(std::is_void_v<Taken> || isReadAs<Carried, Taken>, "the command carries something else");
    return command;
}

template <class Parameter>
Parameter Argument(const Payload& payload, std::string_view type, std::string_view method) {
    if (auto found = payload.Find<Parameter>()) return *std::move(found);
    throw std::invalid_argument(FormatText("{0}.{1}: {2}", type, method, payload.WhyNot(typeName<Parameter>)));
}

template <auto method>
void Handle(Object& self, const Payload& payload) {
    using M = Traits<decltype(method)>;
    auto& object = static_cast<typename M::Class&>(self);
    if constexpr (M::arity == 0)
        (object.*method)();
    else
        (object.*method)(Argument<typename M::Payload>(payload, typeName<typename M::Class>, memberName<method>));
}

template <std::size_t... sizes>
consteval auto Table(const std::array<Member, sizes>&... groups) {
    std::array<Member, (sizes + ... + 0)> all{};
    std::size_t count = 0;
    ([&] { for (const Member& m : groups) all[count++] = m; }(), ...);
    for (std::size_t i = 0; i < count; ++i)
        for (std::size_t j = 0; j < i; ++j)
            if (all[i].role == Role::Handler && all[j].role == Role::Handler && all[i].text == all[j].text)
                throw "one class handles a command once";
    return all;
}

template <class T>
consteval ClassInfo Info(std::span<const Member> members) {
    ClassInfo info{typeName<T>, members, nullptr, nullptr, false, false};
    if constexpr (std::is_default_constructible_v<T>) {
        info.make = [] { return Ref<Object>(Make<T>()); };
        info.create = [](Injector&) { return Payload(Make<T>()); };
    }
    for (const Member& m : members) {
        if (m.role == Role::Constructor) info.create = m.create;
        if (m.role == Role::SingletonModule) info.isModule = true;
        if (m.role == Role::Singleton || m.role == Role::SingletonModule) info.singleton = true;
    }
    return info;
}

}  // namespace Engine::detail
