#include "core/bus.h"
#include "core/smart_logger.h"

#include <algorithm>

namespace Kelmo::Core::ZeroQ {

DESCRIBE(Bus, singleton())

static SmartLogger& busLog = SmartLogger::GetLogger<Bus>();
static constexpr std::string_view kPersistenceProto = "model://";

// The log goes into error reports, so it must not tell what a child types, nor keys to an account.
static Payload Loggable(std::string_view command, const Payload& payload) {
    for (const char* secret : {"cmd://keyboard/", "model://fcm-token", "model://parent-account/created",
                               "cmd://parent/account-overview/child/login/with/credentials",
                               "cmd://user/logout/with/username", "cmd://the-app/open-in-browser"})
        if (command.starts_with(secret)) return "(secret)";
    return payload;
}

// While publications are under way, lists keep their length but for what handlers do to them.
class Bus::Walk {
public:
    explicit Walk(Bus& bus) : bus(bus) { ++bus.walks; }
    ~Walk() {
        if (--bus.walks == 0 && std::exchange(bus.metDead, false)) bus.ForgetTheDead();
    }

private:
    Bus& bus;
};

void Bus::Register(Object& target) {
    const auto& members = target.Class().members;
    if (std::ranges::find(members, Role::Handler, &Member::role) == members.end()) return;
    const Weak<Object> weak = Ref<Object>(target);
    const long number = ++registrations;
    if (!registered.try_emplace(&target, weak, number).second) return;
    for (const Member& member : members) {
        if (member.role != Role::Handler) continue;
        Subscription& subscription = SubscriptionTo(member.text);
        subscription.subscribers.push_back({weak, member.handle});
        if (!subscription.published) continue;
        member.handle(target, Payload(subscription.last));  // a copy: the handler may publish
        if (!IsOn(target, number)) return;                  // or switch its own object off
    }
}

void Bus::UnRegister(Object& target) {
    if (!registered.erase(&target)) return;
    const auto isTarget = [&](const Subscriber& subscriber) { return subscriber.target.Refers(target); };
    for (const Member& member : target.Class().members)
        if (member.role == Role::Handler) std::erase_if(SubscriptionTo(member.text).subscribers, isTarget);
}

void Bus::Publish(std::string_view command, const Payload& payload) {
    busLog.Debug("Publish: {0} {1}", command, Loggable(command, payload));
    const bool persistent = command.starts_with(kPersistenceProto);
    const auto found = subscriptions.find(command);
    if (!persistent && (found == subscriptions.end() || found->second.subscribers.empty()))
        return busLog.Info("No active subscriber(s) for command '{0}'", command);

    Subscription& subscription = found != subscriptions.end() ? found->second : SubscriptionTo(command);
    if (persistent) {
        subscription.last = payload;
        subscription.published = true;
    }
    // The list may grow and shrink under the walk: its length is read again at every step, and the place is kept.
    const Walk walk(*this);
    for (std::size_t i = 0; i < subscription.subscribers.size(); ++i) {
        const Subscriber subscriber = subscription.subscribers[i];
        const Ref<Object> kept = subscriber.target.Lock();  // a handler may destroy its own object
        if (kept)
            subscriber.handle(*kept, payload);
        else
            metDead = true;
    }
}

void Bus::DelayedPublish(std::string_view command, const Payload& payload) {
    busLog.Debug("DelayedPublish: {0} {1}", command, Loggable(command, payload));
    delegate.DelayedPublish(std::string(command), payload);
}

void Bus::DelayedRegister(Object& target) { delegate.DelayedRegister(target); }

Bus::Subscription& Bus::SubscriptionTo(std::string_view command) {
    auto found = subscriptions.find(command);
    if (found == subscriptions.end()) found = subscriptions.emplace(command, Subscription()).first;
    return found->second;
}

bool Bus::IsOn(const Object& target, long registration) const {
    const auto found = registered.find(&target);
    return found != registered.end() && found->second.number == registration;
}

bool Bus::IsHeard(std::string_view command) const {
    const auto found = subscriptions.find(command);
    return found != subscriptions.end() &&
           std::ranges::any_of(found->second.subscribers, [](const auto& entry) { return bool(entry.target.Get()); });
}

std::size_t Bus::Registered() const {
    return std::ranges::count_if(registered, [](const auto& entry) { return bool(entry.second.target.Get()); });
}

void Bus::ForgetTheDead() {
    const auto isDead = [](const auto& entry) { return !entry.target.Get(); };
    for (auto& [command, subscription] : subscriptions) std::erase_if(subscription.subscribers, isDead);
    std::erase_if(registered, [&](const auto& entry) { return isDead(entry.second); });
}

}  // namespace Kelmo::Core::ZeroQ
