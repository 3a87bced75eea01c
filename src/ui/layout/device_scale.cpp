/*
 * Works out how much to scale things made for a phone 1080 wide, by the shorter side of the
 * screen. Fitting lowers that scale if the tallest child would not fit between the margins: 1200
 * high on 2560 by 1440 gives (1440 - 160) / 1200 = 1.07 in place of 1.33.
 */
#include "ui/layout/device_scale.h"
#include "engine/scene/setting.h"
#include "ui/layout/scaling.h"

namespace Kelmo {

DESCRIBE(DeviceScale, inject<&T::isTablet>("isTablet"), property<&T::margin>())

float DeviceScale::Of(Vec2 screen, bool isTablet) {
    constexpr float phone = 1080, largestOnTablets = 1.25f;
    const float scale = std::min(screen.x, screen.y) / phone;
    return isTablet ? std::min(scale, largestOnTablets) : scale;
}

void DeviceScale::Enlarge(Node& node, float scale) {
    node.scale = Evenly(scale);
    // At a scale of 1.25 this takes a fifth off the anchored size, and 0.8 * 1.25 covers the old
    // area again.
    node.size = node.Parent()->RealSize() * node.anchors.Share() * (1 / scale - 1);
}

float DeviceScale::Fitting(const Node& node, bool isTablet, float margin) {
    const Vec2 screen = node.rect.Size();
    float height = 1;
    for (const Ref<Node>& child : node.Children()) height = std::max(height, child->PreferredLength(&Vec2::y));
    return std::min(Of(screen, isTablet), (screen.y - 2 * margin) / height);
}

void DeviceScale::PlaceChildren(Axis axis) {
    if (axis == &Vec2::y) node->scale = Evenly(Fitting(*node, isTablet, margin));
}

}  // namespace Kelmo
