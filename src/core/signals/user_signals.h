// The commands about the user who is logged in.
#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Kelmo {
class BaseUser;
}

namespace Kelmo::UserSignals {

inline constexpr Command<Ref<BaseUser>> model_CurrentUser{"model://current/user"};
inline constexpr Command<Ref<BaseUser>> model_CurrentUserChanged{"model://current/user/changed"};
inline constexpr Command<> model_CurrentUserDataChanged{"model://current/user/data/changed"};
inline constexpr Command<Ref<BaseUser>> model_TokenExpired{"model://current/user/token/expired"};
inline constexpr Command<bool> model_UserManagerUpdated{"model://user-manager/updated"};
inline constexpr Command<Ref<BaseUser>> cmd_CurrentUser{"cmd://current/user"};
inline constexpr Command<Ref<BaseUser>> cmd_AvatarChange{"cmd://user-manager/avatar/change"};
inline constexpr Command<int> cmd_ChangeGrade{"cmd://user-manager/change/grade"};
inline constexpr Command<> cmd_GradeChanged{"cmd://user-manager/grade/changed"};
inline constexpr Command<> cmd_FamilyChanged{"cmd://current/user/family-changed"};  // or what a parent has decided
inline constexpr Command<Ref<BaseUser>> cmd_UpdateLoginTileAvatar{"cmd://user/update-login-tile-avatar"};

}  // namespace Kelmo::UserSignals
