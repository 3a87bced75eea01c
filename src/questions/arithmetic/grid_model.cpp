/*
 * Names the fields that come from JSON; toprow and defaultColumnColorsPattern are not among them.
 */
#include "questions/arithmetic/grid_model.h"
#include "engine/objects/json.h"

namespace Kelmo::App::Mission {

DESCRIBE(MathGridQTDataModel,
    json<&T::numbers, &T::math_operation, &T::attempts, &T::question_type, &T::audio_url>(),
    json<&T::with_carry, &T::guided, &T::prefill_all>())

}  // namespace Kelmo::App::Mission
