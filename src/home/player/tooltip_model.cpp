#include "home/player/tooltip_model.h"

namespace Kelmo {

DESCRIBE(GemStateModel, json<&T::progress, &T::index, &T::days_left_to_earn_new_gems>())
DESCRIBE(TooltipModel,
    json<&T::auto_show_enabled, &T::header, &T::header_audio_url, &T::description, &T::description_audio_url>(),
    json<&T::button, &T::gem_state>())

}  // namespace Kelmo
