#pragma once

#include <string_view>

namespace Kelmo::FriendsSignal {

inline constexpr std::string_view model_Friends = "model://friends";                    // a reply has changed them
inline constexpr std::string_view model_Friends_complete = "model://friends/complete";  // with the FriendsPageModel
inline constexpr std::string_view cmd_Friends_navigate = "cmd://friends/navigate";
inline constexpr std::string_view cmd_Friends_Update = "cmd://friends/update";

// With a FriendItemModel.
inline constexpr std::string_view cmd_Friends_Actions_Modal = "cmd://friends/actions/modal";
inline constexpr std::string_view cmd_Friends_Actions_Execute_Accept = "cmd://friends/actions/execute/accept";
inline constexpr std::string_view cmd_Friends_Actions_Execute_Deny = "cmd://friends/actions/execute/deny";
inline constexpr std::string_view cmd_Friends_Say_No = "cmd://friends/invitation/no";  // without a box that asks
inline constexpr std::string_view cmd_Friends_Actions_Execute_Remove = "cmd://friends/actions/execute/remove";
inline constexpr std::string_view cmd_Friends_Actions_Invitation_Send = "cmd://friends/actions/invitation/send";
inline constexpr std::string_view cmd_Friends_Actions_Invitation_Revoke = "cmd://friends/actions/invitation/revoke";

inline constexpr std::string_view cmd_Friends_Search_Terms = "cmd://friends/search/terms";    // the child has typed
inline constexpr std::string_view cmd_Friends_Search_Search = "cmd://friends/search/search";  // with the text
inline constexpr std::string_view cmd_Friends_Search_Clear = "cmd://friends/search/clear";
inline constexpr std::string_view cmd_Friends_Search_Error_Message = "cmd://friends/search/on-error";  // with a text
inline constexpr std::string_view cmd_Friends_Search_NoResult_Show = "cmd://friends/search/no-result/show";
inline constexpr std::string_view cmd_Friends_Search_NoResult_Hide = "cmd://friends/search/no-result/hide";

}  // namespace Kelmo::FriendsSignal
