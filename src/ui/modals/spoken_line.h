// Lines of the app's own, which the server does not speak: assets/sound/voices/app-lines.json has them.
#pragma once

#include "core/bus.h"
#include "core/i18n/locale_manager.h"
#include "engine/scene/node.h"

namespace Kelmo {

void SpeakLine(std::string_view name, const Node&, Bus&, const ILocaleManager&);  // at the end of the frame

}  // namespace Kelmo
