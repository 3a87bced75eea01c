// The order of names in a list, as people expect it: by their plain letters, so that "Émile" comes before "Eva".
#pragma once

#include <compare>
#include <string_view>

namespace Engine {

// Accents count only between names that are otherwise alike, and capitals after that.
std::strong_ordering Collate(std::string_view, std::string_view);

}  // namespace Engine
