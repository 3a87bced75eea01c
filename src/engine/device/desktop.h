// A computer that stands in for a phone or a tablet.
//
// Other programs leave things for the app as files in its data folder, under "inbox": a link in "….link", a push
// message in "….push".
#pragma once

#include "engine/device/device.h"

namespace Engine {

// What it says of its display, from corner to corner.
inline constexpr float phoneInches = 6.1f, tabletInches = 9.4f;

struct DesktopSettings {
    std::filesystem::path dataFolder;
    bool isTablet = false;
    bool isLandscape = false;     // and stays so
    bool needsNoNetwork = false;  // since the server runs on this machine
    bool opensLinks = true;       // in the user's browser
};

Ref<Device> MakeDesktop(const DesktopSettings&);

// Where the user's system wants an app of this name to keep its data.
std::filesystem::path UserDataFolder(const std::string& app);

}  // namespace Engine
