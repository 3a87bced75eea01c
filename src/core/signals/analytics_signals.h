// How a feature reports an event to the makers.
#pragma once

#include <string_view>

namespace Kelmo::AnalyticsSignals {

inline constexpr std::string_view cmd_LogEvent = "cmd://analytics/log-event";

}  // namespace Kelmo::AnalyticsSignals
