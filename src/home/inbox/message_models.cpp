#include "home/inbox/message_models.h"
#include "engine/objects/json.h"

namespace Kelmo::App::Inbox {

DESCRIBE(MessageModel, json<&T::id, &T::subject, &T::type, &T::is_read, &T::delete_message, &T::mark_message_read>())
DESCRIBE(UnsupportedMessageModel, extends<MessageModel>())
DESCRIBE(RewardContent, json<&T::message, &T::image_url>())
DESCRIBE(RewardMessageModel, extends<MessageModel>(), json<&T::title, &T::content>())
DESCRIBE(UnlockedAvatar, json<&T::id, &T::cost, &T::image_url>())
DESCRIBE(UnlockedAvatars, json<&T::new_in_shop, &T::new_in_profile>())
DESCRIBE(AvatarsUnlockedMessageModel, extends<MessageModel>(), json<&T::content>(), tells<&T::ProvideSpec>())
DESCRIBE(GoalAchievedMessageModel, extends<MessageModel>(), json<&T::message>())
DESCRIBE(AwardUncollectedCoinsMessageModel, extends<MessageModel>(), json<&T::message>())
DESCRIBE(AchievementMessageModel, extends<MessageModel>(), json<&T::title, &T::message>())
DESCRIBE(FriendRequest,
    json<&T::other_user_id, &T::other_user_username, &T::other_user_avatar_url, &T::accept_invite, &T::reject_invite>())
DESCRIBE(FriendRequestMessageModel, extends<MessageModel>(), json<&T::content>())
DESCRIBE(SplashBattleMessageModel, extends<MessageModel>(), json<&T::content>())

}  // namespace Kelmo::App::Inbox
