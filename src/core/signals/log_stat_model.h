// Something that the app's makers count: bus->Publish("cmd://analytics/log-event", stat.AsDictionary())
#pragma once

#include "core/engine.h"
#include "engine/objects/text_map.h"

namespace Kelmo {

struct LogStatModel {
    static constexpr std::string_view type = "unnammed-stat";
    std::string event_name;

    TextMap AsDictionary() const { return {{"event_name", event_name}, {"type", std::string(type)}}; }
};

}  // namespace Kelmo
