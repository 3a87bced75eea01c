#pragma once

#include "core/engine.h"
#include "engine/objects/json.h"

namespace Kelmo {
class FriendItemModel;
class FriendsPageModel;
}  // namespace Kelmo

namespace Kelmo::FriendsSignal {

inline constexpr Command<Json> model_Friends{"model://friends"};  // a reply has changed them
inline constexpr Command<Ref<FriendsPageModel>> model_Friends_complete{"model://friends/complete"};
inline constexpr Command<> cmd_Friends_navigate{"cmd://friends/navigate"};
inline constexpr Command<> cmd_Friends_Update{"cmd://friends/update"};

// With a FriendItemModel.
inline constexpr Command<Ref<FriendItemModel>> cmd_Friends_Actions_Modal{"cmd://friends/actions/modal"};
inline constexpr Command<Ref<FriendItemModel>> cmd_Friends_Actions_Execute_Accept{
    "cmd://friends/actions/execute/accept"};
inline constexpr Command<Ref<FriendItemModel>> cmd_Friends_Actions_Execute_Deny{"cmd://friends/actions/execute/deny"};
inline constexpr Command<Ref<FriendItemModel>> cmd_Friends_Say_No{
    "cmd://friends/invitation/no"};  // without a box that asks
inline constexpr Command<Ref<FriendItemModel>> cmd_Friends_Actions_Execute_Remove{
    "cmd://friends/actions/execute/remove"};
inline constexpr Command<Ref<FriendItemModel>> cmd_Friends_Actions_Invitation_Send{
    "cmd://friends/actions/invitation/send"};
inline constexpr Command<Ref<FriendItemModel>> cmd_Friends_Actions_Invitation_Revoke{
    "cmd://friends/actions/invitation/revoke"};

inline constexpr Command<> cmd_Friends_Search_Terms{"cmd://friends/search/terms"};               // the child has typed
inline constexpr Command<std::string> cmd_Friends_Search_Search{"cmd://friends/search/search"};  // the text
inline constexpr Command<> cmd_Friends_Search_Clear{"cmd://friends/search/clear"};
inline constexpr Command<std::string> cmd_Friends_Search_Error_Message{"cmd://friends/search/on-error"};
inline constexpr Command<> cmd_Friends_Search_NoResult_Show{"cmd://friends/search/no-result/show"};
inline constexpr Command<> cmd_Friends_Search_NoResult_Hide{"cmd://friends/search/no-result/hide"};

}  // namespace Kelmo::FriendsSignal
