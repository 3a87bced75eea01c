#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Kelmo::App::Mission {
class ThemesListModel;
}

namespace Kelmo::ThemedHomeSignals {

inline constexpr Command<> cmd_SkeletonDone{"cmd://themed-home/skeleton-done"};  // the placeholders are in
inline constexpr Command<> cmd_RefreshThemeWaves{"cmd://themed-home/refresh-theme-waves"};
inline constexpr Command<Ref<App::Mission::ThemesListModel>> cmd_RefreshThemes{"cmd://themed-home/refresh-themes"};
inline constexpr Command<> cmd_CancelHintQ{"cmd://themed-home/cancel-hint-Q"};

}  // namespace Kelmo::ThemedHomeSignals
