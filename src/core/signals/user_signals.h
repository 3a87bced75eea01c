// The commands about the user who is logged in.
#pragma once

#include <string_view>

namespace Kelmo::UserSignals {

inline constexpr std::string_view model_CurrentUser = "model://current/user";
inline constexpr std::string_view model_CurrentUserChanged = "model://current/user/changed";
inline constexpr std::string_view model_CurrentUserDataChanged = "model://current/user/data/changed";
inline constexpr std::string_view model_TokenExpired = "model://current/user/token/expired";
inline constexpr std::string_view model_UserManagerUpdated = "model://user-manager/updated";
inline constexpr std::string_view cmd_CurrentUser = "cmd://current/user";
inline constexpr std::string_view cmd_AvatarChange = "cmd://user-manager/avatar/change";
inline constexpr std::string_view cmd_ChangeGrade = "cmd://user-manager/change/grade";
inline constexpr std::string_view cmd_GradeChanged = "cmd://user-manager/grade/changed";
inline constexpr std::string_view cmd_FamilyChanged = "cmd://current/user/family-changed";  // a parent's children
inline constexpr std::string_view cmd_UpdateLoginTileAvatar = "cmd://user/update-login-tile-avatar";

}  // namespace Kelmo::UserSignals
