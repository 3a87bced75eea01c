// Something that others want to hear of.
//
//     Event<int> scored;
//     game->scored.Add(*this, [this](int points) { Show(points); });
//     scored(10);
#pragma once

#include "engine/objects/ref.h"

#include <functional>
#include <vector>

namespace Engine {

template <class... Values>
class Event {
public:
    // Calls until the owner is destroyed. It must have been made with Make.
    void Add(const RefTarget& owner, std::function<void(Values...)> call) {
        auto next = Copy();
        next->push_back({Ref<const RefTarget>(&owner, owner.Block()), std::move(call)});
        listeners = std::move(next);
    }
    void Remove(const RefTarget& owner) {
        auto next = Copy();
        std::erase_if(*next, [&](const Listener& listener) { return listener.owner.Refers(owner); });
        listeners = std::move(next);
    }

    // Calls whoever listens at this moment, in order. Those who come or go meanwhile count from the next time on.
    void operator()(Values... values) const {
        if (const auto now = listeners)
            for (const Listener& listener : *now)
                if (listener.owner.Get()) listener.call(values...);
    }

private:
    struct Listener {
        Weak<const RefTarget> owner;
        std::function<void(Values...)> call;
    };
    using Listeners = std::vector<Listener>;

    std::shared_ptr<Listeners> Copy() const {
        auto copy = std::make_shared<Listeners>(listeners ? *listeners : Listeners());
        std::erase_if(*copy, [](const Listener& listener) { return !listener.owner.Get(); });
        return copy;
    }

    std::shared_ptr<const Listeners> listeners;  // never changed while it is walked
};

}  // namespace Engine
