// What the app's makers hear of how children find the app: bus->Publish(AttributionSignals::cmd_Attribution_Send_Event,
// event)
#pragma once

#include "core/i18n/locale.h"
#include "engine/objects/command.h"

#include <map>
#include <optional>

namespace Kelmo {

struct AttributionEventData {
    std::string eventName;
    std::map<std::string, std::string> eventData = {};
    bool restricToDemo = false;
    std::optional<KelmoLocale> restrictToLocale = {};
};

namespace AttributionSignals {
inline constexpr Command<AttributionEventData> cmd_Attribution_Send_Event{"cmd://Attriva/Send/Event"};
}

}  // namespace Kelmo
