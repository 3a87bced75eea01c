#pragma once

#include <string_view>

namespace Kelmo::ThemedHomeSignals {

inline constexpr std::string_view cmd_SkeletonDone = "cmd://themed-home/skeleton-done";  // the placeholders are in
inline constexpr std::string_view cmd_RefreshThemeWaves = "cmd://themed-home/refresh-theme-waves";
inline constexpr std::string_view cmd_RefreshThemes = "cmd://themed-home/refresh-themes";  // with a ThemesListModel
inline constexpr std::string_view cmd_CancelHintQ = "cmd://themed-home/cancel-hint-Q";

}  // namespace Kelmo::ThemedHomeSignals
