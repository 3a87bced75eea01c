#pragma once

#include <string_view>

namespace Kelmo::NetworkSignals {

inline constexpr std::string_view cmd_Ping = "cmd://network/ping";  // with an address
inline constexpr std::string_view cmd_PingAbort = "cmd://network/ping/abort";
inline constexpr std::string_view cmd_PingResponse = "cmd://network/ping/response";  // with the code, 0 for no answer
inline constexpr std::string_view cmd_WssPing = "cmd://network/wss-ping";
inline constexpr std::string_view cmd_WssPingResponse = "cmd://network/wss-ping/response";
inline constexpr std::string_view cmd_WssPingStatus = "cmd://network/wss-ping/status";  // true once the answer is there
inline constexpr std::string_view cmd_Log_Offline_Requests = "cmd://network/log-offline-requests";
inline constexpr std::string_view cmd_CheckIfOpenedWithDeepLink = "cmd://network/check-openned-with-deep-link";
inline constexpr std::string_view cmd_PreFetchedData = "cmd://pre-fetched-data";

}  // namespace Kelmo::NetworkSignals
