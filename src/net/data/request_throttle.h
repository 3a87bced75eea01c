// Keeps a list from being asked for while it is on its way, or has only just come.
#pragma once

#include "engine/time/moment.h"

#include <optional>

namespace Kelmo {

class RequestThrottle {
public:
    explicit RequestThrottle(std::chrono::seconds pause) : pause(pause) {}

    bool TryBegin() {
        if (inProgress || (lastRequested && Engine::Now() - *lastRequested < pause)) return false;
        return inProgress = true;
    }
    void Succeed() {
        inProgress = false;
        lastRequested = Engine::Now();
    }
    void Reset() {  // the next one goes out at once
        inProgress = false;
        lastRequested.reset();
    }

private:
    const std::chrono::seconds pause;
    bool inProgress = false;
    std::optional<Engine::Moment> lastRequested;
};

}  // namespace Kelmo
