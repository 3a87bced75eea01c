// Counts up numbers, such as coins that have been won.
#pragma once

#include "core/engine.h"
#include "engine/text/text.h"

namespace Kelmo {

class KelmoUIHelper {
public:
    // Begins after half a second. Stage::jobs.StopTweens(id) ends it where it stands.
    static Sequence& UpdateAnimation(const void* id, Text& target, int start, int end, float duration);
};

}  // namespace Kelmo
