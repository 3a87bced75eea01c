// What the answers of "connect the dots" tell their screen. None of these is a sound, whatever their scheme says.
#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Kelmo::App::Mission {
class ConnectTheDotsAnswer;
}

namespace Kelmo::App::Mission::SignalsConnectTheDots {

// Where a drag begins or ends, that has been tapped, that a drag passes over.
inline constexpr Command<Ref<ConnectTheDotsAnswer>> cmd_Send_Answer{"sfx://connect-the-dots/send-answer"};
inline constexpr Command<Ref<ConnectTheDotsAnswer>> cmd_Send_Answer_Tap_Only{
    "sfx://connect-the-dots/send-answer-tap-only"};
inline constexpr Command<Ref<ConnectTheDotsAnswer>> cmd_Receive_Dropzone{"sfx://connect-the-dots/receive-dropzone"};

inline constexpr Command<> cmd_Kill_Current_Wire{"sfx://connect-the-dots/kill-current-wire"};
inline constexpr Command<bool> cmd_Is_Checking{"sfx://connect-the-dots/is-checking"};
inline constexpr Command<> cmd_Close_First_Time_Modal{"sfx://connect-the-dots/close-first-time-modal"};

}  // namespace Kelmo::App::Mission::SignalsConnectTheDots
