#include "navigation/component_ref_mapper.h"

namespace Kelmo {

DESCRIBE(ComponentRefMapper, json<&T::components>())

const std::string* ComponentRefMapper::TryGetAssetReference(const Route& route) const {
    const auto found = components.find(route.RouteTemplateAddress());
    return found != components.end() ? &found->second : nullptr;
}

}  // namespace Kelmo
