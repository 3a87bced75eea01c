#include "app/services/disable_msaa.h"
#include "engine/drawing/multisampling.h"

namespace Kelmo {

void DisableMsaaOnPowerVRDevices::DisableMsaaOnPowerVR(const Engine::DeviceFacts& facts) {
    const auto gpuIs = [&](const char* name) { return facts.gpu.find(name) != std::string::npos; };
    if ((gpuIs("PowerVR") && gpuIs("GE8320")) || facts.model.starts_with("SM-T22")) Engine::allowsMultisampling = false;
}

}  // namespace Kelmo
