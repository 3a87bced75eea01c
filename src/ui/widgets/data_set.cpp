#include "ui/widgets/data_set.h"
#include "engine/objects/json.h"

namespace Kelmo::App {

DESCRIBE(NamedDataObject, json<&T::name>())

}  // namespace Kelmo::App
