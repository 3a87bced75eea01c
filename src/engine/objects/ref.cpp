#include "engine/objects/ref.h"

#include <stdexcept>
#include <string>

namespace Engine {

void ThrowMissing(std::string_view type) { throw std::logic_error(std::string(type) + " is missing"); }

}  // namespace Engine
