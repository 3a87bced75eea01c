#include "core/bus.h"

namespace Kelmo {

DESCRIBE(Bus, singleton())

Bus::Subscription& Bus::SubscriptionTo(std::string_view command) {
    auto found = subscriptions.find(command);
    if (found == subscriptions.end()) found = subscriptions.emplace(command, Subscription()).first;
    return found->second;
}

void Bus::Register(Object& target) {
    const Weak<Object> weak = Ref<Object>(target);
    if (!registered.try_emplace(&target, weak).second) return;
    for (const Member& member : target.Class().members) {
        if (member.role != Role::Handler) continue;
        Subscription& subscription = SubscriptionTo(member.text);
        subscription.subscribers.push_back({weak, member.handle});
        if (subscription.published) member.handle(target, Payload(subscription.last));  // a copy: the handler may publish
    }
}

void Bus::UnRegister(Object& target) {
    if (!registered.erase(&target)) return;
    const auto isTarget = [&](const Subscriber& subscriber) { return subscriber.target.Refers(target); };
    for (const Member& member : target.Class().members)
        if (member.role == Role::Handler) std::erase_if(SubscriptionTo(member.text).subscribers, isTarget);
}

void Bus::Publish(std::string_view command, const Payload& payload) {
    const bool persistent = command.starts_with("model://");
    const auto found = subscriptions.find(command);
    if (found == subscriptions.end() && !persistent) return;
    Subscription& subscription = found != subscriptions.end() ? found->second : SubscriptionTo(command);
    if (persistent) {
        subscription.last = payload;
        subscription.published = true;
    }
    // The list may grow and shrink under the walk: its length is read again at every step.
    for (std::size_t i = 0; i < subscription.subscribers.size(); ++i) {
        const Subscriber subscriber = subscription.subscribers[i];
        const Ref<Object> kept = subscriber.target.Lock();  // a handler may destroy its own object
        if (kept) subscriber.handle(*kept, payload);
    }
}

}  // namespace Kelmo
