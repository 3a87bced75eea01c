#include "core/config/device_detection.h"

#include <algorithm>

namespace Kelmo {

bool DeviceDetection::isTablet(const Engine::Display& display) {
    const auto [shorter, longer] = std::minmax(display.width, display.height);
    return shorter > 0 && display.diagonal > 6.5f && static_cast<float>(longer) / static_cast<float>(shorter) <= 2;
}

}  // namespace Kelmo
