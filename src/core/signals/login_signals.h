// The commands of logging in and out, and of the tokens that a login brings.
#pragma once

#include "core/engine.h"
#include "engine/objects/json.h"

namespace Kelmo {
class AccountTile;
class AuthCodeModel;
class BaseUser;
class LoginError;
}  // namespace Kelmo

namespace Kelmo::LoginSignals {

inline constexpr Command<> cmd_Login{"cmd://user/login"};
inline constexpr Command<Ref<LoginError>> cmd_LoginError{"cmd://user/login-error"};
inline constexpr Command<> cmd_Logout{"cmd://user/logout"};
inline constexpr Command<> cmd_GoToLogin{"cmd://user/go/to/loginScreen"};
inline constexpr Command<std::string> cmd_LogoutWithUsername{"cmd://user/logout/with/username"};
inline constexpr Command<> cmd_PreLogout{"cmd://user/pre-logout"};
inline constexpr Command<> cmd_GuestLogin{"cmd://landing/guest/login"};
inline constexpr Command<> cmd_ShowLogin{"cmd://login/login/show"};
inline constexpr Command<std::string> cmd_FillUsername{"cmd://login/login/fill/username"};
inline constexpr Command<> cmd_RecoverPassword{"cmd://login/recover-password"};
inline constexpr Command<> cmd_RecoverUsername{"cmd://login/recover-username"};
inline constexpr Command<Ref<BaseUser>> cmd_TileLogin{"cmd://user-tiles/user/login"};
inline constexpr Command<Ref<AccountTile>> cmd_UserDeleted{"cmd://login/tiles/user-deleted"};
inline constexpr Command<> cmd_AllUsersDeleted{"cmd://login/tiles/all-users-deleted"};
inline constexpr Command<bool> model_LoginManagerUpdated{"model://login-manager/updated"};
inline constexpr Command<Ref<AuthCodeModel>> cmd_AuthCode{"cmd://oauth2/login/auth-code"};
inline constexpr Command<> cmd_AccessTokenRefreshed{"cmd://oauth2/access-token/refreshed"};
inline constexpr Command<Json> cmd_RefreshTokenExpired{"cmd://oauth2/refresh-token/expired"};
inline constexpr Command<> cmd_RefreshTokenExpiredStep1{"cmd://oauth2/refresh-token/expired-step-1"};

}  // namespace Kelmo::LoginSignals
