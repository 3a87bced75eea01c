#include "ui/widgets/user_avatar.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(UserAvatar, property<&T::avatar>())

}  // namespace Kelmo
