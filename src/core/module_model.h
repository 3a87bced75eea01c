// The startup modules of a scene, in the order in which they are made.
#pragma once

#include "core/engine.h"
#include "engine/scene/assets.h"

namespace Kelmo {

class ModuleModel : public Object {
    DESCRIBED
public:
    std::string name;  // for the log
    bool enabled = true;
    std::string moduleTemplate;
};

class ModuleModelSet : public Asset {
    DESCRIBED
public:
    std::vector<Ref<ModuleModel>> dataSet;
};

}  // namespace Kelmo
