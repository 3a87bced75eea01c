#include "home/inbox/message_models.h"

namespace Kelmo::App::Inbox {

DESCRIBE(MessageModel,
    modelize(),
    json<&T::id, &T::subject, &T::type, &T::is_read, &T::delete_message, &T::mark_message_read>())
DESCRIBE(GoalAchievedMessageModel, extends<MessageModel>(), modelize(), json<&T::message>())
DESCRIBE(AwardUncollectedCoinsMessageModel, extends<MessageModel>(), modelize(), json<&T::message>())

}  // namespace Kelmo::App::Inbox
