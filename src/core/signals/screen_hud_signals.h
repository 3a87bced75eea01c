#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Engine {
class TextMap;
}

namespace Kelmo::ScreenHUDSignals {

inline constexpr Command<> ToggleDebugWindow{"cmd://screen-hud-ui/toggle-debug-window"};
inline constexpr Command<> CloseDebugWindow{"cmd://screen-hud-ui/close-debug-window"};
inline constexpr Command<> SpinnerStart{"cmd://screen-hud/spinner/start"};
inline constexpr Command<std::string> SpinnerEnd{"cmd://screen-hud/spinner/end"};           // its seconds
inline constexpr Command<std::string> SpinnerTooLong{"cmd://screen-hud/spinner/too-long"};  // likewise
inline constexpr Command<> SpinnerAbort{"cmd://screen-hud/abort"};
inline constexpr Command<> Retry{"cmd://screen-hud/retry"};
inline constexpr Command<std::string> Button{"cmd://screen-hud-ui/button"};  // of the dialog: the command behind it
inline constexpr Command<> SpinnerShow{"cmd://screen-hud-ui/show-spinner"};
inline constexpr Command<> AbortDialogShow{"cmd://screen-hud/spinner/abort/show"};
inline constexpr Command<TextMap> DialogError{"cmd://screen-hud/dialog/error"};  // for the analytics
inline constexpr Command<> NetworkCheck{"cmd://screen-hud/spinner/network-check"};
inline constexpr Command<> AbortEarly{"cmd://screen-hud/spinner/abort-early"};
inline constexpr Command<bool> EnableAbort{"model://screen-hud/abort/enable"};
inline constexpr Command<> CloseScreenHud{"model://screen-hud/close/screenHud"};

}  // namespace Kelmo::ScreenHUDSignals
