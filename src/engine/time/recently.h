// For pauses that go by the date, and so also count while the machine sleeps.
#pragma once

#include "engine/time/moment.h"

namespace Engine {

// False when the clock has been set back since then: whoever waits for the span to end might do so for days.
inline bool HappenedWithin(std::chrono::seconds span, Moment moment) {
    const auto passed = Now() - moment;
    return passed >= passed.zero() && passed < span;
}

}  // namespace Engine
