// How a feature reports an event to the makers.
#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Engine {
class TextMap;
}

namespace Kelmo::AnalyticsSignals {

inline constexpr Command<TextMap> cmd_LogEvent{"cmd://analytics/log-event"};

}  // namespace Kelmo::AnalyticsSignals
