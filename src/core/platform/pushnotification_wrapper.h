#pragma once

#include "core/engine.h"
#include "engine/objects/describe.h"

namespace Kelmo {

// The push messages that were there before the main scene, as the system has handed them out.
class PushnotificationWrapper : public Object {
    DESCRIBED
public:
    std::vector<std::string> messages;
};

}  // namespace Kelmo
