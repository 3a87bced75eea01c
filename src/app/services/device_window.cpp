#include "app/services/device_window.h"
#include "app/services/landscape_manager.h"
#include "engine/device/desktop.h"
#include "engine/scene/stage.h"

namespace Kelmo {

static bool IsWide(Vec2 size) { return size.x > size.y; }

bool DeviceWindow::IsForTablet(Vec2 window) { return std::min(window.x, window.y) >= 600; }

DeviceWindow::DeviceWindow(Stage& stage, std::function<void(Vec2)> resize)
    : stage(stage), platform(stage.Shared<Platform>()), resize(std::move(resize)), known(stage.screen.pixels) {
    platform.device->turned.Add(*this, [this] { Turn(); });
}

// A window that has only been turned gets its former size back, which may have been too long for the desktop the other
// way up.
void DeviceWindow::Turn() {
    const bool toLandscape = platform.device->facts.display.IsLandscape();
    const Vec2 other = known == afterTurn ? beforeTurn : Vec2{known.y, known.x};
    isTurning = true;
    resize(IsWide(known) == toLandscape ? known : other);
}

// Desktops can be much wider than any tablet, and would pass for a phone on its side.
static Vec2 WithinTablet(Vec2 window) {
    const float longest = 1.9f * std::min(window.x, window.y);
    return {std::min(window.x, longest), std::min(window.y, longest)};
}

// The display takes the window's shape, but keeps the dots an inch of its device: islands go by them.
static void Reshape(Engine::Display& display, Vec2 window) {
    const Vec2 pixels{static_cast<float>(display.width), static_cast<float>(display.height)};
    const Vec2 size = window * (pixels.Length() / window.Length());
    display.width = static_cast<int>(size.x);
    display.height = static_cast<int>(size.y);
}

void DeviceWindow::Follow() {
    const Vec2 size = stage.screen.pixels;
    const bool hasTurned = std::exchange(isTurning, false);
    if (size == known && !hasTurned) return;
    Engine::Display& display = platform.device->facts.display;
    const bool isAsAsked = hasTurned && IsWide(size) == display.IsLandscape();
    if (isAnyDevice && !isAsAsked) display.diagonal = IsForTablet(size) ? Engine::tabletInches : Engine::phoneInches;
    Reshape(display, display.diagonal > Engine::phoneInches ? WithinTablet(size) : size);
    const Vec2 before = std::exchange(known, size);
    if (!isAsAsked) return HoldAs(size);
    beforeTurn = before;
    afterTurn = size;
}

// From now on the app leaves it so, unless it has to turn an upright one.
void DeviceWindow::HoldAs(Vec2 size) {
    platform.device->facts.staysOnItsSide = IsWide(size);
    LandscapeManager::Remember(*platform.preferences, IsWide(size));
}

}  // namespace Kelmo
