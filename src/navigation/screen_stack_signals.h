#pragma once

#include <string_view>

namespace Kelmo::ScreenStackSignals {

inline constexpr std::string_view cmd_LoadScreen = "cmd://screenstack/load/screen";                 // with a Route
inline constexpr std::string_view cmd_LoadEffectScreen = "cmd://screenstack/load/effect-screen";    // with a Route
inline constexpr std::string_view cmd_RemoveEffectScreen = "cmd://screenstack/remove/effect-screen";  // with a Route
inline constexpr std::string_view cmd_LoadScreens = "cmd://screenstack/load/screens";               // with Routes
inline constexpr std::string_view cmd_ReplaceScreen = "cmd://screenstack/replace/screen";           // with a Route
inline constexpr std::string_view cmd_Back = "cmd://screenstack/back";
inline constexpr std::string_view cmd_BackTo = "cmd://screenstack/back/to";                         // with an href type
inline constexpr std::string_view cmd_ScaleScreen = "cmd://screenstack/scale-screen";  // with "portrait" or "landscape"
inline constexpr std::string_view cmd_ScaleScreenPhone =
    "cmd://screenstack/scale-screen-phone";  // with a ScreenOrientation
inline constexpr std::string_view cmd_CheckOrientation = "cmd://screenstack/check-orientation";
inline constexpr std::string_view cmd_ChangeScreenOrientation =
    "cmd://screenstack/change-orientation";  // with a text, too

}  // namespace Kelmo::ScreenStackSignals
