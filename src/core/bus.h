// The message bus: a command text, at most one payload, every registered handler at once and in order.
#pragma once

#include "core/engine.h"
#include "engine/objects/describe.h"

#include <unordered_map>

namespace Kelmo::Core::ZeroQ {

// Does at the end of the frame what the bus puts off until then.
class IBusDelegate {
public:
    virtual ~IBusDelegate() = default;
    virtual void DelayedPublish(std::string command, Payload) = 0;
    virtual void DelayedRegister(const Ref<Object>& target) = 0;
};

class Bus : public Object {
    DESCRIBED
public:
    explicit Bus(IBusDelegate& delegate) : delegate(delegate) {}

    // Also delivers the last payload of every "model://" command that the target handles.
    void Register(Object& target);
    void UnRegister(Object& target);  // within a handler of its own, the next one misses the command
    void Publish(std::string_view command, const Payload& = {});
    void DelayedPublish(std::string_view command, const Payload& = {});
    void DelayedRegister(Object& target);

    // With what the command carries, which is checked when compiling.
    template <class Carried, class... Given>
    void Publish(const Command<Carried>& command, const Given&... given) {
        Publish(std::string_view(command), command.With(given...));
    }
    template <class Carried, class... Given>
    void DelayedPublish(const Command<Carried>& command, const Given&... given) {
        DelayedPublish(std::string_view(command), command.With(given...));
    }

    bool IsHeard(std::string_view command) const;  // whether somebody handles it now
    std::size_t Registered() const;                // how many listen

    void ReleaseFields() override { subscriptions.clear(); }  // payloads may know the bus

private:
    struct Subscriber {
        Weak<Object> target;
        void (*handle)(Object&, const Payload&);
    };
    struct Subscription {
        std::vector<Subscriber> subscribers;
        Payload last;
        bool published = false;
    };
    struct Registration {
        Weak<Object> target;  // also keeps the address from being used again
        long number;
    };
    struct TextHash : std::hash<std::string_view> {
        using is_transparent = void;
    };
    class Walk;

    Subscription& SubscriptionTo(std::string_view command);
    bool IsOn(const Object& target, long registration) const;
    void ForgetTheDead();

    IBusDelegate& delegate;
    std::unordered_map<std::string, Subscription, TextHash, std::equal_to<>> subscriptions;
    std::unordered_map<const Object*, Registration> registered;
    long registrations = 0;
    int walks = 0;  // publications that are under way, one inside the other
    bool metDead = false;
};

}  // namespace Kelmo::Core::ZeroQ

namespace Kelmo {
using Core::ZeroQ::Bus;
using Core::ZeroQ::IBusDelegate;
}
