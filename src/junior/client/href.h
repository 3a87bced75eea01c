// A link in a reply. URLConfigController::UrlOf says where it leads.
#pragma once

#include "core/engine.h"
#include "engine/objects/json.h"

namespace Kelmo::Junior {

class Href : public Object {
    DESCRIBED
public:
    std::string href;
    std::string method;     // every request knows its own
    std::string data_type;  // "Cinema" for the rooms of the house
};

}  // namespace Kelmo::Junior
