// Which template shows which type of route: the list of all screens, in screens.json.
#pragma once

#include "app/navigation/route.h"
#include "engine/scene/assets.h"

#include <map>

namespace Kelmo {

// A model class that a route may name by its type tells it so: tells<&T::Type>().
struct HrefType {
    std::string_view name;
};

class ComponentRefMapper : public Asset {
    DESCRIBED
public:
    const std::string* TryGetAssetReference(const Route&) const;  // null when there is no such screen

    std::map<std::string, const ClassInfo*> ModelTypeMap;  // by href type; the first class that claims one has it

private:
    void OnLoaded(Assets&) override;

    std::map<std::string, std::string> components;  // href type and route key -> template
};

}  // namespace Kelmo
