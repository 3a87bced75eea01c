// An injected field that asks the main graph only when it is first used.
#pragma once

#include "core/bus.h"
#include "core/object_graph.h"

namespace Kelmo {

template <class T>
class Laizy {
public:
    Laizy() = default;
    explicit Laizy(std::string_view name) : name(name) {}

    const Ref<T>& Get() {
        Prepare();
        return target;
    }
    T* operator->() { return &*Get(); }
    void Prepare() {
        if (!target) target = Create();
    }
    Ref<T> Create() const { return ObjectGraph::main->Get<T>(name); }  // asks each time, and keeps nothing
    void Destroy() {  // the object no longer hears the bus; whoever holds it keeps it
        if (auto* const object = dynamic_cast<Object*>(target.Get()))
            ObjectGraph::main->Get<Bus>()->UnRegister(*object);
    }

private:
    std::string_view name;
    Ref<T> target;
};

}  // namespace Kelmo

template <class T>
inline constexpr bool Engine::detail::holdsRefs<Kelmo::Laizy<T>> = true;
