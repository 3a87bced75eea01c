// Lets a Moment be a field of a model.
#pragma once

#include "engine/objects/json.h"
#include "engine/time/moment.h"

namespace Engine {

// ISO 8601, to the second: "2024-03-09T13:05:09Z", "2024-03-09T14:05:09+01:00", or without a zone in local time.
void Read(const JsonValue&, Moment&);

}  // namespace Engine
