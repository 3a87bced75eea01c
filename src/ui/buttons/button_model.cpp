#include "ui/buttons/button_model.h"
#include "engine/objects/json.h"

namespace Kelmo {

DESCRIBE(ButtonModel,
    json<&T::text, &T::command, &T::action_type, &T::skin_code, &T::parent_skin_code>(),
    json<&T::icon_name, &T::iconPosition, &T::imageEnum, &T::audioFX_clipName, &T::audio_url>())
DESCRIBE(ButtonWithOptionalIconModel, extends<ButtonModel>())

}  // namespace Kelmo
