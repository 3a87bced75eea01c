// The app's window on a desktop, which stands in for a device. Its user turns that by giving the window another shape,
// and the app by asking.
#pragma once

#include "core/platform/platform.h"
#include "engine/scene/geometry.h"

namespace Kelmo {

class DeviceWindow : public RefTarget {
public:
    static bool IsForTablet(Vec2 window);  // or for a phone

    // `resize` asks for a size, which the desktop may refuse.
    DeviceWindow(Stage&, std::function<void(Vec2)> resize);

    void Follow();  // once a frame, with the size that the window has by then

    bool isAnyDevice = false;  // nobody has said which: a phone or a tablet, as suits the window at the next login

private:
    void Turn();
    void HoldAs(Vec2 size);

    Stage& stage;
    const Platform platform;
    const std::function<void(Vec2)> resize;
    Vec2 known;  // size
    Vec2 beforeTurn, afterTurn;
    bool isTurning = false;
};

}  // namespace Kelmo
