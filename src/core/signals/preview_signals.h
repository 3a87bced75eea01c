// Questions and missions that their authors try out.
#pragma once

#include "core/engine.h"
#include "engine/objects/json.h"

namespace Kelmo::PreviewSignals {

inline constexpr Command<Json> cmd_WSS_Preview_Question{"cmd://question-preview/wss"};
inline constexpr Command<Json> cmd_Preview_Question_Start{"cmd://preview-question/start"};
inline constexpr Command<> cmd_Preview_Question_Show_EndScreen{"cmd://preview-question/show-end-screen"};
inline constexpr Command<> cmd_Preview_Question_Restart{"cmd://preview-question/restart"};
inline constexpr Command<> cmd_Preview_Restart_Click{"cmd://preview/restart/click"};
inline constexpr Command<Json> cmd_WSS_Preview_Quiz{"cmd://quiz-preview/wss"};

}  // namespace Kelmo::PreviewSignals
