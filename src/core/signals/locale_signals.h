// The commands about the language.
#pragma once

#include <string_view>

namespace Kelmo::LocaleSignals {

inline constexpr std::string_view model_CurrentLocale = "model://current/locale";
inline constexpr std::string_view cmd_LocaleChanged = "cmd://login/locale/changed";

}  // namespace Kelmo::LocaleSignals
