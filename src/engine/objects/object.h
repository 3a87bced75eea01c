// Objects that know their class, and what a class tells of itself: a constant table, which describe.h writes.
#pragma once

#include "engine/objects/payload.h"

#include <functional>
#include <span>

namespace Engine {

struct ClassInfo;
struct Setting;    // a value written in a template; see scene/setting.h
struct JsonValue;  // a value of a server's reply; see json.h

// Gives classes what they depend on, by type and name; in the app it is the object graph.
class Injector {
public:
    virtual ~Injector() = default;

    // `described` is null for interfaces and plain values.
    virtual Payload Instance(std::string_view name, std::string_view type, const ClassInfo* described) = 0;
};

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
        Payload (*create)(Injector&);
        void (*inject)(Object&, Injector&, std::string_view dependency);
        void (*handle)(Object&, const Payload&);
        Payload (*provide)(Object&, Injector&);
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
    Ref<Object> (*make)();         // null for classes that need something to begin with
    Payload (*create)(Injector&);  // null for abstract classes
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
    virtual void ReleaseFields();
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

}  // namespace Engine
