// Which template shows which type of route: the list of all screens, in screens.json.
#pragma once

#include "engine/scene/assets.h"
#include "navigation/route.h"

#include <map>

namespace Kelmo {

class ComponentRefMapper : public Asset {
    DESCRIBED
public:
    const std::string* TryGetAssetReference(const Route&) const;  // null when there is no such screen
    const std::map<std::string, std::string>& Components() const { return components; }

private:
    std::map<std::string, std::string> components;  // href type and route key -> template
};

}  // namespace Kelmo
