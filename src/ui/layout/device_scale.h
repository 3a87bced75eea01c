// Makes what stands in its node as large on every device as a phone held upright shows it, unless it would leave the
// screen. Its node has to fill the screen.
#pragma once

#include "core/behaviour_v2.h"

namespace Kelmo {

class DeviceScale : public BehaviourV2 {
    DESCRIBED
public:
    // For code that places things itself.
    static float Of(Vec2 screen, bool isTablet);
    static float Fitting(const Node&, bool isTablet, float margin = 80);  // leaves room for what stands in it
    static void Enlarge(Node&, float scale);  // what stands in it; it keeps its own place

private:
    void PlaceChildren(Axis) override;

    bool isTablet = false;
    float margin = 80;  // above and below
};

}  // namespace Kelmo
