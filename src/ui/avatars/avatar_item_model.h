// An avatar that a child has or can get.
#pragma once

#include "core/engine.h"
#include "engine/objects/describe.h"

namespace Kelmo {

class AvatarItemModel : public Object {
    DESCRIBED
public:
    std::string image_url;
    std::string avatar_3d_name;     // empty for a picture
    bool IsPolaroidHidden = false;  // it is shown without its frame
};

}  // namespace Kelmo
