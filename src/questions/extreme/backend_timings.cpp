#include "questions/extreme/backend_timings.h"
#include "engine/objects/json.h"

namespace Kelmo::Timings {

DESCRIBE(BackendTimings, json<&T::show_time, &T::correct_show_time, &T::min_time, &T::max_time, &T::max_bubbles>())

}  // namespace Kelmo::Timings
