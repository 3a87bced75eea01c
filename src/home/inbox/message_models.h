// What the server has written to a child.
#pragma once

#include "home/trophies/trophy_models.h"
#include "net/data/data_spec.h"
#include "net/request/requests.h"

namespace Kelmo::App::Inbox {

namespace MessageTypes {
inline constexpr std::string_view RewardMessage = "Message_Reward";
inline constexpr std::string_view CustomerIo = "Message_CustomerIo";
inline constexpr std::string_view AvatarsUnlockedMessage = "Message_AvatarsUnlocked";
inline constexpr std::string_view AwardUncollectedCoins = "Message_AwardUncollectedCoins";
inline constexpr std::string_view GoalAchievedMessage = "Message_GoalAchieved";
inline constexpr std::string_view AchievementEarned = "Message_AchievementAwarded";
inline constexpr std::string_view FriendsRequestMessage = "Message_FriendsRequest";
inline constexpr std::string_view FriendsRequestAcceptedMessage = "Message_FriendsRequestAccepted";
inline constexpr std::string_view SplashBattleChallengedMessage = "Message_SplashBattleChallenge";
inline constexpr std::string_view SplashBattleResultMessage = "Message_SplashBattleChallengeResult";
inline constexpr std::string_view UnsupportedMessage = "Message_Unsupported";
}  // namespace MessageTypes

class MessageModel : public Object {
    DESCRIBED
public:
    std::string id, subject, type;
    bool is_read = false;
    Ref<ApiAction> delete_message, mark_message_read;
    bool IsNotificationShown = false;  // as a toast, on this device
};

class UnsupportedMessageModel : public MessageModel {
    DESCRIBED
};

class RewardContent : public Object {
    DESCRIBED
public:
    std::string message, image_url;
};

class RewardMessageModel : public MessageModel {
    DESCRIBED
public:
    std::string PictureUrl() const { return content ? content->image_url : ""; }  // without one, it is a plain letter

    std::string title;
    Ref<RewardContent> content;
};

class UnlockedAvatar : public Object {
    DESCRIBED
public:
    std::string id, cost, image_url;
};

class UnlockedAvatars : public Object {
    DESCRIBED
public:
    std::vector<Ref<UnlockedAvatar>> new_in_shop, new_in_profile;
};

class AvatarsUnlockedMessageModel : public MessageModel {
    DESCRIBED
public:
    static constexpr const char* Type = "AvatarsUnlockedMessageModel";
    static DataSpec ProvideSpec() { return DataSpec(Type); }

    Ref<UnlockedAvatars> content = Make<UnlockedAvatars>();
};

class GoalAchievedMessageModel : public MessageModel {
    DESCRIBED
public:
    std::string message;
};

class AwardUncollectedCoinsMessageModel : public MessageModel {
    DESCRIBED
public:
    std::string message;
};

class AchievementMessageModel : public MessageModel {
    DESCRIBED
public:
    std::string title, message;
    Ref<TrophyModel> content;  // the same object as in the cabinet
};

class FriendRequest : public Object {
    DESCRIBED
public:
    int other_user_id = 0;
    std::string other_user_username, other_user_avatar_url;
    Ref<ApiAction> accept_invite, reject_invite;
};

class FriendRequestMessageModel : public MessageModel {
    DESCRIBED
public:
    Ref<FriendRequest> content;
};

class SplashBattleMessageModel : public MessageModel {
    DESCRIBED
public:
    Json content;  // a battle, as the model of the type "BattleItemModel" reads it
};

}  // namespace Kelmo::App::Inbox
