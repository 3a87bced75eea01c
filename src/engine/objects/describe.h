// One description per class, read by the object graph, the message bus, the templates and whatever
// fills models from JSON. A class says DESCRIBED in its header and lists its members once in its
// source file:
//
//     DESCRIBE(QuizTile,
//         extends<Tile>(),
//         inject<&T::users, &T::data>(),
//         child<&T::title>("Title"),
//         property<&T::speed>(),
//         json<&T::id, &T::coins>(),
//         on<&T::OnUserChanged>("model://current/user"))
//
// The list is a constant table. A wrong member, a handler that takes something else than its command
// carries, a malformed command or a command handled twice does not compile. The words of the list are
// the only functions in lower case; a described class can have no member called like one of them.
#pragma once

#include "engine/objects/members.h"

namespace Engine {

// Something that is provided under a name, as a parameter: Named<Ref<IApiService>, "SafeOAuth2">.
template <class T, ConstantText name>
struct Named : T {
    using Type = T;
    static constexpr std::string_view dependency = name;

    Named(const T& value) : T(value) {}
};

namespace description {

template <class... Bases>
consteval std::array<Member, sizeof...(Bases)> extends() {
    return {Member{.role = Role::Base, .type = typeName<Bases>, .base = &Bases::Description}...};
}

// The graph keeps one object of the class instead of making one per request.
consteval std::array<Member, 1> singleton() {
    return {Member{.role = Role::Singleton, .base = nullptr}};
}

// A singleton whose provider methods serve the graph once it is registered there.
consteval std::array<Member, 1> singletonModule() {
    return {Member{.role = Role::SingletonModule, .base = nullptr}};
}

// The graph builds the class from these dependencies: Ref<Bus>, Named<IApiService, "SafeOAuth2">.
template <class T, class... Dependencies>
consteval std::array<Member, 1> constructor() {
    return {Member{.role = Role::Constructor, .create = [](Injector& graph) {
        return Payload(Make<T>(detail::Dependency<Dependencies>(graph)...));
    }}};
}

template <auto... fields>
consteval std::array<Member, sizeof...(fields)> inject(std::string_view dependency = {}) {
    return {detail::Injected<fields>(dependency)...};
}

// A component of the named node below this one, there from OnCreated on.
template <auto field>
consteval std::array<Member, 1> child(std::string_view name = {}) {
    return {detail::Settable<field>(Role::Child, name)};
}

// A field that templates may set, under its own name unless told otherwise.
template <auto... fields>
consteval std::array<Member, sizeof...(fields)> property(std::string_view key = {}) {
    return {detail::Settable<fields>(Role::Property, key)...};
}

// A part of such a field: part<&T::preferred, &Vec2::x>("width").
template <auto field, auto inner>
consteval std::array<Member, 1> part(std::string_view key) {
    Member m = detail::FieldMember<field>(Role::Property, key);
    m.release = nullptr;
    m.set = [](Object& self, const Setting& setting) { Read(setting, detail::FieldOf<field>(self).*inner); };
    m.approach = [](Object& self, const Setting& setting) {
        return detail::Approach(self, detail::FieldOf<field>(self).*inner, setting);
    };
    return {m};
}

// What a getter and a setter stand for: accessors<&T::IsSwitchedOn, &T::SetActive>("active").
template <auto get, auto set>
consteval std::array<Member, 1> accessors(std::string_view key) {
    using C = typename detail::Traits<decltype(set)>::Class;
    using Value = typename detail::Traits<decltype(set)>::Payload;
    Member m{.role = Role::Property, .name = memberName<set>, .text = key, .base = nullptr};
    m.approach = [](Object& self, const Setting& setting) -> std::function<void(float progress)> {
        const Value start = (static_cast<C&>(self).*get)();
        Value end = start;
        Read(setting, end);
        return [target = Weak<Object>(self), start, end](float progress) {
            if (target.Get()) (static_cast<C&>(*target.Get()).*set)(Between(start, end, progress));
        };
    };
    m.set = [](Object& self, const Setting& setting) {
        Value value = (static_cast<C&>(self).*get)();
        Read(setting, value);
        (static_cast<C&>(self).*set)(value);
    };
    return {m};
}

// A field that replies fill, under its own name unless told otherwise.
template <auto... fields>
consteval std::array<Member, sizeof...(fields)> json(std::string_view key = {}) {
    return {detail::Fillable<fields>(key)...};
}

// One object for each value of that field, which later replies update.
consteval std::array<Member, 1> modelize(std::string_view key = "id") {
    return {Member{.role = Role::Modelize, .text = key, .base = nullptr}};
}

template <auto method, class... Commands>
consteval std::array<Member, sizeof...(Commands)> on(Commands... commands) {
    using M = detail::Traits<decltype(method)>;
    static_assert(M::arity <= 1, "a bus handler takes the payload or nothing");
    return {Member{.role = Role::Handler,
                   .name = memberName<method>,
                   .text = detail::TextFor<typename M::Payload>(commands),
                   .handle = detail::Handle<method>}...};
}

// Methods that animations and templates call by name, with a text or without.
template <auto... methods>
consteval std::array<Member, sizeof...(methods)> action() {
    return {Member{.role = Role::Action, .name = memberName<methods>, .handle = detail::Handle<methods>}...};
}

// The model that a route hands to this screen; found by the model's class at run time, in base classes too.
template <auto method>
consteval std::array<Member, 1> applies() {
    using M = detail::Traits<decltype(method)>;
    using Model = typename detail::Target<typename M::Payload>::type;
    return {Member{.role = Role::Applies, .name = memberName<method>, .type = typeName<Model>,
                   .handle = detail::Handle<method>}};
}

// A method that makes what the graph hands out for the type that it returns. Its parameters come from the graph.
template <auto method>
consteval std::array<Member, 1> provides(std::string_view dependency = {}) {
    return {detail::Provider<method>(dependency, false)};
}

// The same, asked once for the life of the graph.
template <auto method>
consteval std::array<Member, 1> providesSingleton(std::string_view dependency = {}) {
    return {detail::Provider<method>(dependency, true)};
}

// A static function that says more about the class, for those who look for a result of its type.
template <auto function>
consteval std::array<Member, 1> tells() {
    return {Member{.role = Role::Fact, .name = memberName<function>, .type = typeName<decltype(function())>,
                   .tell = [] { return Payload(function()); }}};
}

}  // namespace description
}  // namespace Engine

#define DESCRIBED                                                             \
public:                                                                       \
    static const Engine::ClassInfo& Description();                             \
    const Engine::ClassInfo& Class() const override { return Description(); }  \
                                                                              \
private:

#define DESCRIBE(Name, ...)                                                   \
    const Engine::ClassInfo& Name::Description() {                             \
        using T = Name;                                                       \
        using namespace Engine::description;                                   \
        static constexpr auto members = Engine::detail::Table(__VA_ARGS__);    \
        static constexpr auto info = Engine::detail::Info<T>(members);         \
        return info;                                                          \
    }                                                                         \
    static const Engine::ClassEntry entryOf##Name(Name::Description());
