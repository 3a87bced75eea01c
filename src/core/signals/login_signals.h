// The commands of logging in and out, and of the tokens that a login brings.
#pragma once

#include <string_view>

namespace Kelmo::LoginSignals {

inline constexpr std::string_view cmd_Login = "cmd://user/login";
inline constexpr std::string_view cmd_LoginError = "cmd://user/login-error";
inline constexpr std::string_view cmd_Logout = "cmd://user/logout";
inline constexpr std::string_view cmd_PreLogout = "cmd://user/pre-logout";
inline constexpr std::string_view cmd_GuestLogin = "cmd://landing/guest/login";
inline constexpr std::string_view cmd_ShowLogin = "cmd://login/login/show";
inline constexpr std::string_view cmd_RecoverPassword = "cmd://login/recover-password";
inline constexpr std::string_view cmd_RecoverUsername = "cmd://login/recover-username";
inline constexpr std::string_view cmd_TileLogin = "cmd://user-tiles/user/login";
inline constexpr std::string_view cmd_UserDeleted = "cmd://login/tiles/user-deleted";
inline constexpr std::string_view cmd_AllUsersDeleted = "cmd://login/tiles/all-users-deleted";
inline constexpr std::string_view model_LoginManagerUpdated = "model://login-manager/updated";
inline constexpr std::string_view cmd_AuthCode = "cmd://oauth2/login/auth-code";
inline constexpr std::string_view cmd_AccessTokenRefreshed = "cmd://oauth2/access-token/refreshed";
inline constexpr std::string_view cmd_RefreshTokenExpired = "cmd://oauth2/refresh-token/expired";
inline constexpr std::string_view cmd_RefreshTokenExpiredStep1 = "cmd://oauth2/refresh-token/expired-step-1";

}  // namespace Kelmo::LoginSignals
