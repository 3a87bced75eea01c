// Something that the app's makers count: bus->Publish("cmd://analytics/log-event", stat.AsDictionary())
#pragma once

#include "core/engine.h"
#include "engine/objects/text_map.h"

namespace Kelmo {

struct LogStatModel {
    std::string event_name;

    TextMap AsDictionary() const { return {{"event_name", event_name}, {"type", "unnammed-stat"}}; }
};

}  // namespace Kelmo
