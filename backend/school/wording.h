// The texts of content/LANGUAGE/parents.json and the pages have named gaps: "Code of {name}".
#pragma once

#include "engine/objects/text_map.h"

#include <string>

namespace Backend {

std::string FillGaps(std::string_view text, const Engine::TextMap& values);  // gaps within values stay as they are
std::string EscapeHtml(std::string_view);

}  // namespace Backend
