#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Kelmo {
class Route;
class Routes;
enum class ScreenOrientation;
}  // namespace Kelmo

namespace Kelmo::ScreenStackSignals {

inline constexpr Command<Ref<Route>> cmd_LoadScreen{"cmd://screenstack/load/screen"};
inline constexpr Command<Ref<Route>> cmd_LoadEffectScreen{"cmd://screenstack/load/effect-screen"};
inline constexpr Command<Ref<Route>> cmd_RemoveEffectScreen{"cmd://screenstack/remove/effect-screen"};
inline constexpr Command<Ref<Routes>> cmd_LoadScreens{"cmd://screenstack/load/screens"};
inline constexpr Command<Ref<Route>> cmd_ReplaceScreen{"cmd://screenstack/replace/screen"};
inline constexpr Command<> cmd_Back{"cmd://screenstack/back"};
inline constexpr Command<std::string> cmd_BackTo{"cmd://screenstack/back/to"};  // an href type
inline constexpr Command<std::string> cmd_ScaleScreen{
    "cmd://screenstack/scale-screen"};  // with "portrait" or "landscape"
inline constexpr Command<ScreenOrientation> cmd_ScaleScreenPhone{"cmd://screenstack/scale-screen-phone"};
inline constexpr Command<> cmd_CheckOrientation{"cmd://screenstack/check-orientation"};
inline constexpr Command<std::string> cmd_ChangeScreenOrientation{"cmd://screenstack/change-orientation"};  // likewise

}  // namespace Kelmo::ScreenStackSignals
