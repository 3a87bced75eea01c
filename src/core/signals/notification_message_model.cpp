#include "core/signals/notification_message_model.h"

namespace Kelmo {

DESCRIBE(NotificationMessageModel,
    json<&T::type, &T::for_user_id, &T::notification_text, &T::isReceivedByOS, &T::notification_content>())

}  // namespace Kelmo
