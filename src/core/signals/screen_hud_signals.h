#pragma once

#include <string_view>

namespace Kelmo::ScreenHUDSignals {

inline constexpr std::string_view ToggleDebugWindow = "cmd://screen-hud-ui/toggle-debug-window";
inline constexpr std::string_view CloseDebugWindow = "cmd://screen-hud-ui/close-debug-window";
inline constexpr std::string_view SpinnerStart = "cmd://screen-hud/spinner/start";
inline constexpr std::string_view SpinnerEnd = "cmd://screen-hud/spinner/end";            // with its seconds, as a text
inline constexpr std::string_view SpinnerTooLong = "cmd://screen-hud/spinner/too-long";  // likewise
inline constexpr std::string_view SpinnerAbort = "cmd://screen-hud/abort";
inline constexpr std::string_view Retry = "cmd://screen-hud/retry";
inline constexpr std::string_view Button = "cmd://screen-hud-ui/button";  // of the dialog, with the command behind it
inline constexpr std::string_view SpinnerShow = "cmd://screen-hud-ui/show-spinner";
inline constexpr std::string_view AbortDialogShow = "cmd://screen-hud/spinner/abort/show";
inline constexpr std::string_view DialogError = "cmd://screen-hud/dialog/error";  // with a TextMap for the analytics
inline constexpr std::string_view NetworkCheck = "cmd://screen-hud/spinner/network-check";
inline constexpr std::string_view AbortEarly = "cmd://screen-hud/spinner/abort-early";
inline constexpr std::string_view EnableAbort = "model://screen-hud/abort/enable";  // with a bool
inline constexpr std::string_view CloseScreenHud = "model://screen-hud/close/screenHud";

}  // namespace Kelmo::ScreenHUDSignals
