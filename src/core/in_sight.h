// Waits for routines that go on when another screen has covered their component. What follows finds the component in
// sight, and everybody else on the bus again.
//
//     check = Start(CompareAnswers(), EndsWhen::Destroyed);
//     co_await SecondsInSight(*this, 0.5f);
#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace Kelmo {

inline Wait InSight(const Component& component) {
    return Until([&component] { return component.IsRunning(); });
}

// Only the time counts in which it can be seen.
inline Wait SecondsInSight(const Component& component, float left) {
    return {[&component, left](const Clock& clock) mutable {
        return component.IsRunning() && (left -= clock.seconds) <= aHair;
    }};
}

// Calls when the time is over, but not while the component is covered.
inline Routine CallInSight(const Component* component, float seconds, std::function<void()> call) {
    co_await Seconds(seconds);
    if (!component->IsRunning()) co_await InSight(*component);
    call();
}

}  // namespace Kelmo
