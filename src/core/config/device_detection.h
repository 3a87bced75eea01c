// A tablet is larger than 6.5 inches and not as long as a phone.
#pragma once

#include "engine/device/device.h"

namespace Kelmo {

struct DeviceDetection {
    static bool isTablet(const Engine::Display&);
};

}  // namespace Kelmo
