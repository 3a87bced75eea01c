#include "core/utilities/canvas_safe_area.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo {

DESCRIBE(CanvasSafeArea, property<&T::safeAreasRect>())

void CanvasSafeArea::OnUpdate(float) {
    const Screen& screen = node->stage.screen;
    const Rect area = screen.SafeArea();
    if (area == lastSafeArea) return;
    lastSafeArea = area;
    for (const Ref<Node>& target : safeAreasRect)
        target->anchors = {area.min / screen.pixels, area.max / screen.pixels};
}

}  // namespace Kelmo
