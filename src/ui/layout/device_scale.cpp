#include "ui/layout/device_scale.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(DeviceScale, inject<&T::isTablet>("isTablet"), property<&T::margin>())

void DeviceScale::PlaceChildren(Axis axis) {
    if (axis != &Vec2::y) return;
    constexpr float phone = 1080, largestOnTablets = 1.25f;
    const Vec2 screen = node->rect.Size();
    const float wanted = std::min(screen.x, screen.y) / phone;
    float height = 1;
    for (const Ref<Node>& child : node->Children()) height = std::max(height, child->PreferredLength(axis));
    const float fitting = (screen.y - 2 * margin) / height;
    const float scale = std::min({wanted, fitting, isTablet ? largestOnTablets : wanted});
    node->scale = {scale, scale, 1};
}

}  // namespace Kelmo
