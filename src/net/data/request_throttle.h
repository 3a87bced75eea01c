// Keeps a list from being asked for while it is on its way, or has only just come.
#pragma once

#include "engine/time/recently.h"

namespace Kelmo {

class RequestThrottle {
public:
    explicit RequestThrottle(std::chrono::seconds pause) : pause(pause) {}

    bool TryBegin() {
        if (inProgress || Engine::HappenedWithin(pause, lastRequested)) return false;
        return inProgress = true;
    }
    void Succeed() {
        inProgress = false;
        lastRequested = Engine::Now();
    }
    void Reset() {  // the next one goes out at once
        inProgress = false;
        lastRequested = {};
    }

private:
    const std::chrono::seconds pause;
    bool inProgress = false;
    Engine::Moment lastRequested;
};

}  // namespace Kelmo
