// The commands about the language.
#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Kelmo {
class KelmoLocale;
}

namespace Kelmo::LocaleSignals {

inline constexpr Command<KelmoLocale> model_CurrentLocale{"model://current/locale"};
inline constexpr Command<bool> cmd_LocaleChanged{"cmd://login/locale/changed"};

}  // namespace Kelmo::LocaleSignals
