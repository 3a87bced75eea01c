#include "ui/widgets/data_set.h"
#include "engine/objects/json.h"

namespace Kelmo::App {

DESCRIBE(NamedDataObject, json<&T::name>())
DESCRIBE(StringListDataSet, json<&T::data>())

}  // namespace Kelmo::App
