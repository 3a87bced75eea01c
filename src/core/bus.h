// The message bus: a command text, one payload, every registered handler at once and in order.
#pragma once

#include "core/engine.h"
#include "engine/objects/describe.h"

#include <unordered_map>

namespace Kelmo {

class Bus : public Object {
    DESCRIBED
public:
    // Also delivers the last payload of every "model://" command that the target handles.
    void Register(Object& target);
    void UnRegister(Object& target);
    void Publish(std::string_view command, const Payload& payload = {});

private:
    struct Subscriber {
        Weak<Object> target;  // one that is gone without a word is passed over
        void (*handle)(Object&, const Payload&);
    };
    struct Subscription {
        std::vector<Subscriber> subscribers;
        Payload last;
        bool published = false;
    };
    struct TextHash : std::hash<std::string_view> {
        using is_transparent = void;
    };

    Subscription& SubscriptionTo(std::string_view command);

    std::unordered_map<std::string, Subscription, TextHash, std::equal_to<>> subscriptions;
    std::unordered_map<Object*, Weak<Object>> registered;  // the reference keeps the address from being used again
};

}  // namespace Kelmo
