// The one reader for JSON that comes from outside: replies, pushes, requests and downloaded files.
#pragma once

#include "engine/objects/json.h"

namespace Engine {

// Copying, comparing and writing a value recurse, so one that is nested without end would overflow the stack.
constexpr int deepestJson = 64;
bool IsJsonTooDeep(std::string_view text);  // to ask before a library reads it

// Never throws: the result `is_discarded()` when the text is no JSON, or is nested too deeply.
Json ParseJson(std::string_view text);

}  // namespace Engine
