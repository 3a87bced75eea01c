// What travels over the websocket.
#pragma once

#include "backend/message.h"

namespace Backend {

std::string Envelope(const Json& message);  // with a number that the app sends back

std::string Hear(const std::string& text);  // what to say back to the app; often nothing

}  // namespace Backend
