#pragma once

#include "core/engine.h"
#include "engine/objects/json.h"

namespace Kelmo::NetworkSignals {

inline constexpr Command<std::string> cmd_Ping{"cmd://network/ping"};  // the address
inline constexpr Command<> cmd_PingAbort{"cmd://network/ping/abort"};
inline constexpr Command<int> cmd_PingResponse{"cmd://network/ping/response"};  // the code, 0 for no answer
inline constexpr Command<> cmd_WssPing{"cmd://network/wss-ping"};
inline constexpr Command<Json> cmd_WssPingResponse{"cmd://network/wss-ping/response"};
inline constexpr Command<bool> cmd_WssPingStatus{"cmd://network/wss-ping/status"};  // true once the answer is there
inline constexpr Command<> cmd_Log_Offline_Requests{"cmd://network/log-offline-requests"};
inline constexpr Command<> cmd_CheckIfOpenedWithDeepLink{"cmd://network/check-openned-with-deep-link"};
inline constexpr Command<Json> cmd_PreFetchedData{"cmd://pre-fetched-data"};

}  // namespace Kelmo::NetworkSignals
