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
// The list is a constant table. A wrong member, a handler with two parameters, a malformed command
// or a command handled twice does not compile. The words of the list are the only functions in lower
// case; a described class can have no member called like one of them.
#pragma once

#include "engine/objects/between.h"
#include "engine/objects/format.h"
#include "engine/objects/names.h"
#include "engine/objects/payload.h"
#include "engine/objects/ref.h"

#include <functional>
#include <span>
#include <tuple>
#include <vector>

namespace Kelmo {
class ObjectGraph;  // fills the fields that are injected
}

namespace Engine {

using Kelmo::ObjectGraph;
struct ClassInfo;
struct Setting;    // a value written in a template; see scene/setting.h
struct JsonValue;  // a value of a server's reply; see core/json.h

enum class Role : std::uint8_t {
    Base, Constructor, Singleton, SingletonModule, Inject, Handler, Provider, Property, Child, Json, Modelize, Applies,
    Action, Fact
};

struct Member {
    Role role;
    bool singleton = false;      // providers: one object for the life of the graph
    std::string_view name = {};  // the member's own name
    std::string_view text = {};  // dependency name, bus command, key in a template or reply, or name of the child
    std::string_view type = {};  // full name of what is injected, provided or told
    union {
        const ClassInfo& (*base)() = nullptr;
        Payload (*create)(ObjectGraph&);
        void (*inject)(Object&, ObjectGraph&, std::string_view dependency);
        void (*handle)(Object&, const Payload&);
        Payload (*provide)(Object&, ObjectGraph&);
        Payload (*tell)();
        void (*set)(Object&, const Setting&);  // properties and children
        void (*fill)(Object&, const JsonValue&);
    };
    void (*release)(Object&) = nullptr;  // fields that hold references: lets go of them

    // Properties that are fields: what leads from the value that is there to the one of the setting.
    std::function<void(float progress)> (*approach)(Object&, const Setting&) = nullptr;
};

struct ClassInfo {
    std::string_view name;
    std::span<const Member> members;
    Ref<Object> (*make)();            // null for classes that need something to begin with
    Payload (*create)(ObjectGraph&);  // null for abstract classes
    bool singleton;
    bool isModule;
};

// Root of everything that the graph fills, the bus calls or a template names.
class Object : public RefTarget {
public:
    virtual ~Object() = default;
    virtual const ClassInfo& Class() const = 0;

    // Clears every described field that holds a reference, those of the base classes too, so that two
    // objects that know each other can be freed.
    void ReleaseFields();
};

// The described class of this name, with or without its namespace; null when there is none. Throws when a short
// name belongs to several; those of tests, which stand in a nameless namespace, give way to others.
const ClassInfo* FindClass(std::string_view name);

// Puts a class on the list behind FindClass. Link object files, not archives, or the linker drops it.
struct ClassEntry {
    explicit ClassEntry(const ClassInfo& info) : info(info), next(std::exchange(first, this)) {}

    const ClassInfo& info;
    const ClassEntry* next;
    static inline const ClassEntry* first = nullptr;
};

// Something that is provided under a name, as a parameter: Named<Ref<IApiService>, "SafeOAuth2">.
template <class T, ConstantText name>
struct Named : T {
    using Type = T;
    static constexpr std::string_view dependency = name;

    Named(const T& value) : T(value) {}
};

namespace detail {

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

// What the graph hands out under a dependency name and a type; `described` is null for interfaces.
Payload Resolve(ObjectGraph&, std::string_view dependency, std::string_view type, const ClassInfo* described);

template <class T>
constexpr const ClassInfo* Described() {
    static_assert(sizeof(T) > 0, "include the header of what is injected");
    if constexpr (requires { T::Description(); })
        return &T::Description();
    else
        return nullptr;
}

template <class Field>
Field Resolve(ObjectGraph& graph, std::string_view dependency = {}) {
    using T = typename Target<Field>::type;
    return Resolve(graph, dependency, typeName<T>, Described<T>()).template As<Field>();
}

// What a constructor or a provider method takes.
template <class Parameter>
std::remove_cvref_t<Parameter> Dependency(ObjectGraph& graph) {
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
    m.inject = [](Object& self, ObjectGraph& graph, std::string_view name) {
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
        return +[](Object& self, ObjectGraph& graph) {
            return Payload((static_cast<C&>(self).*method)(Dependency<A>(graph)...));
        };
    }(method);
    return {.role = Role::Provider, .singleton = singleton, .name = memberName<method>, .text = dependency,
            .type = typeName<typename Target<typename M::Result>::type>, .provide = provide};
}

constexpr std::string_view CheckedCommand(std::string_view text) {
    for (std::string_view scheme : {"cmd://", "model://", "anim://", "cmd/"})
        if (text.starts_with(scheme) && text.size() > scheme.size()) return text;
    throw "a bus command begins with cmd://, model:// or anim://";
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
        info.create = [](ObjectGraph&) { return Payload(Make<T>()); };
    }
    for (const Member& m : members) {
        if (m.role == Role::Constructor) info.create = m.create;
        if (m.role == Role::SingletonModule) info.isModule = true;
        if (m.role == Role::Singleton || m.role == Role::SingletonModule) info.singleton = true;
    }
    return info;
}

}  // namespace detail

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
    return {Member{.role = Role::Constructor, .create = [](ObjectGraph& graph) {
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

// A method that templates call with the value.
template <auto method>
consteval std::array<Member, 1> setter(std::string_view key) {
    using M = detail::Traits<decltype(method)>;
    constexpr auto set = [](Object& self, const Setting& setting) {
        typename M::Payload value{};
        Read(setting, value);
        (static_cast<typename M::Class&>(self).*method)(value);
    };
    return {Member{.role = Role::Property, .name = memberName<method>, .text = key, .set = set}};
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
    return {Member{.role = Role::Handler, .name = memberName<method>, .text = detail::CheckedCommand(commands),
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
    constexpr auto handle = [](Object& self, const Payload& payload) {
        (static_cast<typename M::Class&>(self).*method)(payload.As<typename M::Payload>());
    };
    return {Member{.role = Role::Applies, .name = memberName<method>, .type = typeName<Model>, .handle = handle}};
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
