#include "engine/device/device.h"

namespace Engine {

void Device::Turn(bool toLandscape) {
    if (facts.staysOnItsSide || facts.display.IsLandscape() == toLandscape) return;
    std::swap(facts.display.width, facts.display.height);
    turned();
}

// Addresses come from pages and replies: others could start programs or show the child's own files.
bool Device::OpenUrl(const std::string& url) {
    for (const std::string_view scheme : {"https://", "http://", "market://", "mailto:"})
        if (url.starts_with(scheme)) return Open(url);
    return false;
}

}  // namespace Engine
