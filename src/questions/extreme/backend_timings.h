// Times that any question may bring along, in seconds.
#pragma once

#include "core/engine.h"
#include "engine/objects/describe.h"

namespace Kelmo::Timings {

class BackendTimings : public Object {
    DESCRIBED
public:
    static constexpr int defaultBubbles = 3;

    float show_time = 2;  // of a finished picture
    float correct_show_time = 1.5f;
    float min_time = 4, max_time = 7;  // in which a bubble crosses the screen
    int max_bubbles = defaultBubbles;
};

}  // namespace Kelmo::Timings
