#include "ui/buttons/delayed_tap.h"
#include "engine/scene/stage.h"

namespace Kelmo {

void DelayedTap::Begin(Component& owner, float seconds, std::function<void()> tap) {
    lock.emplace(owner.node->stage.pointers);
    // In real time, or a game that stands still would keep every finger out for good.
    wait = owner.Animate().InRealTime().Wait(seconds).Call([this, tap = std::move(tap)] {
        lock.reset();
        tap();
    });
}

void DelayedTap::Cancel() {
    if (wait) wait->Stop();
    lock.reset();
}

}  // namespace Kelmo
