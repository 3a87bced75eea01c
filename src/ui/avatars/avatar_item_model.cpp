#include "ui/avatars/avatar_item_model.h"
#include "engine/objects/json.h"

namespace Kelmo {

DESCRIBE(AvatarItemModel, json<&T::image_url, &T::avatar_3d_name>())

}  // namespace Kelmo
