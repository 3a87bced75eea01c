#include "core/module_model.h"
#include "engine/objects/json.h"

namespace Kelmo {

DESCRIBE(ModuleModel, json<&T::name, &T::enabled>(), json<&T::moduleTemplate>("template"))
DESCRIBE(ModuleModelSet, json<&T::dataSet>())

}  // namespace Kelmo
