// A picture that leads to a web page, a quiz or a part of the content tree.
#pragma once

#include "core/engine.h"
#include "engine/objects/describe.h"

namespace Kelmo {

class BannerTileModel : public Object {
    DESCRIBED
public:
    int id = 0;  // for counts of who has seen it; 0 is not counted
    std::string type, href, href_type, title, image_url;
};

}  // namespace Kelmo
