// Two families of cheap devices draw worlds wrongly, or very slowly, with multisampling.
#pragma once

#include "engine/device/device.h"

namespace Kelmo::DisableMsaaOnPowerVRDevices {

void DisableMsaaOnPowerVR(const Engine::DeviceFacts&);  // once, as soon as the graphics processor is known

}  // namespace Kelmo::DisableMsaaOnPowerVRDevices
