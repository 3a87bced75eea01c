// Ref<T> keeps the memory of its target alive, yet reads as null from the moment the target is
// destroyed: a reference can be stale, but never dangling. Weak<T> reads the same way and keeps
// nothing alive; use it for back pointers, and `Guarded` for `this` in callbacks.
// Counts are plain integers: main thread only.
#pragma once

#include "engine/objects/names.h"

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <type_traits>
#include <utility>

namespace Engine {

struct RefBlock {
    std::uint32_t strong = 0;
    std::uint32_t weak = 1;  // all strong references together count as one
    bool destroyed = false;
    void (*destruct)(RefBlock&) = nullptr;  // null once it has run

    void DropStrong() {
        if (--strong > 0) return;
        if (const auto end = std::exchange(destruct, nullptr)) {
            destroyed = true;
            strong = 1;  // references that the destructor makes to its own object must not end it again
            end(*this);
            if (--strong > 0) return;
        }
        DropWeak();
    }
    void DropWeak() {
        if (--weak == 0) ::operator delete(this);
    }
};

template <class T>
class Ref;

[[noreturn]] void ThrowMissing(std::string_view type);

// Base of the classes whose objects turn into a Ref by themselves: Ref<Node> kept = *this.
class RefTarget {
public:
    static inline int alive = 0;  // a test that ends with more than it began with has found a leak

    RefTarget() : block(std::exchange(making, nullptr)) { ++alive; }
    RefTarget(const RefTarget&) = delete;
    ~RefTarget() { --alive; }

    RefBlock* Block() const { return block; }

private:
    template <class T, class... Args>
    friend Ref<T> Make(Args&&... args);

    static inline RefBlock* making = nullptr;  // of the object that Make is about to construct
    RefBlock* block = nullptr;
};

template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target, RefBlock* block) : target(target), block(block) {
        if (block) ++block->strong;
    }
    template <std::derived_from<RefTarget> U>
        requires std::convertible_to<U*, T*>
    Ref(U& target) : Ref(&target, target.Block()) {}
    template <class U>
        requires std::convertible_to<U*, T*>
    Ref(const Ref<U>& other) : Ref(other.target, other.block) {}
    Ref(const Ref& other) : Ref(other.target, other.block) {}
    Ref(Ref&& other) noexcept
        : target(std::exchange(other.target, nullptr)), block(std::exchange(other.block, nullptr)) {}
    ~Ref() {
        if (block) block->DropStrong();
    }

    Ref& operator=(Ref other) noexcept {
        std::swap(target, other.target);
        std::swap(block, other.block);
        return *this;
    }

    T* Get() const { return block && !block->destroyed ? target : nullptr; }
    RefBlock* Block() const { return block; }
    T* operator->() const { return &**this; }
    T& operator*() const {  // throws where there is nothing: a template that lacks a part must not end the app
        if (T* const found = Get()) return *found;
        ThrowMissing(typeName<T>);
    }
    explicit operator bool() const { return Get() != nullptr; }
    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Ref& a, std::nullptr_t) { return a.Get() == nullptr; }

    // The same object by another of its classes or interfaces; null when it is none of that kind.
    template <class U>
    Ref<U> As() const {
        U* const other = dynamic_cast<U*>(Get());
        return other ? Ref<U>(other, block) : Ref<U>();
    }

    // What a destroyed target leaves behind: its plain fields can still be read, its references are gone.
    const T* Remains() const { return target; }

    // Ends the target's life for every holder at once; its memory goes with the last reference.
    void Destroy() {
        if (block) block->destroyed = true;
    }

private:
    template <class U>
    friend class Ref;
    template <class U>
    friend class Weak;

    T* target = nullptr;
    RefBlock* block = nullptr;
};

template <class T>
class Weak {
public:
    Weak() = default;
    Weak(const Ref<T>& ref) : Weak(ref.target, ref.block) {}
    Weak(const Weak& other) : Weak(other.target, other.block) {}
    ~Weak() {
        if (block) block->DropWeak();
    }
    Weak& operator=(Weak other) noexcept {
        std::swap(target, other.target);
        std::swap(block, other.block);
        return *this;
    }

    T* Get() const { return block && !block->destroyed ? target : nullptr; }
    Ref<T> Lock() const { return Get() ? Ref<T>(target, block) : Ref<T>(); }
    bool Refers(const T& object) const { return target == &object; }  // also while the object is being destroyed

private:
    Weak(T* target, RefBlock* block) : target(target), block(block) {
        if (block) ++block->weak;
    }

    T* target = nullptr;
    RefBlock* block = nullptr;
};

// The callback, for as long as its owner lives; afterwards a call does nothing, and returns false or the like.
// It does not keep the owner alive, except while it runs.
//
//     http->Send(request, Guarded(*this, [this](HttpReply reply) { Show(reply); }));
template <std::derived_from<RefTarget> Owner, class Callback>
auto Guarded(Owner& owner, Callback callback) {
    return [weak = Weak<Owner>(owner), callback = std::move(callback)]<class... Args>(Args&&... args)
               -> std::invoke_result_t<const Callback&, Args...> {
        if (const Ref<Owner> alive = weak.Lock()) return callback(std::forward<Args>(args)...);
        return std::invoke_result_t<const Callback&, Args...>();
    };
}

template <class T>
struct Counted {
    RefBlock block;
    T target;
};

template <class T, class... Args>
Ref<T> Make(Args&&... args) {
    auto* made = static_cast<Counted<T>*>(::operator new(sizeof(Counted<T>)));
    auto* block = new (&made->block) RefBlock;
    block->destruct = [](RefBlock& block) { std::destroy_at(&reinterpret_cast<Counted<T>&>(block).target); };
    block->strong = 1;  // references that the constructor makes to its own object must not end it
    if constexpr (std::derived_from<T, RefTarget>) RefTarget::making = block;
    try {
        new (&made->target) T(std::forward<Args>(args)...);
    } catch (...) {
        block->destroyed = true;  // for those whom the constructor has told of its object
        block->destruct = nullptr;
        block->DropStrong();
        throw;
    }
    Ref<T> ref(&made->target, block);
    --block->strong;
    return ref;
}

}  // namespace Engine
