// What the answers of "connect the dots" tell their screen. None of these is a sound, whatever their scheme says.
#pragma once

#include <string_view>

namespace Kelmo::App::Mission::SignalsConnectTheDots {

// With the answer: where a drag begins or ends, that has been tapped, that a drag passes over.
inline constexpr std::string_view cmd_Send_Answer = "sfx://connect-the-dots/send-answer";
inline constexpr std::string_view cmd_Send_Answer_Tap_Only = "sfx://connect-the-dots/send-answer-tap-only";
inline constexpr std::string_view cmd_Receive_Dropzone = "sfx://connect-the-dots/receive-dropzone";

inline constexpr std::string_view cmd_Kill_Current_Wire = "sfx://connect-the-dots/kill-current-wire";
inline constexpr std::string_view cmd_Is_Checking = "sfx://connect-the-dots/is-checking";  // bool
inline constexpr std::string_view cmd_Close_First_Time_Modal = "sfx://connect-the-dots/close-first-time-modal";

}  // namespace Kelmo::App::Mission::SignalsConnectTheDots
