#include "ui/widgets/step_slider.h"
#include "engine/drawing/picture.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(StepSlider, child<&T::fill>(), child<&T::handle>(), child<&T::marks>(), property<&T::steps>())

void StepSlider::OnStarted() {
    for (int step = 1; step <= steps; ++step) {
        const Vec2 place{ShareOf(step), 0.5f};
        marks->Resolve<Picture>()->node->anchors = {place, place};
    }
}

void StepSlider::SetValue(int step) {
    value = std::clamp(step, 1, steps);
    handle->anchors.min.x = handle->anchors.max.x = fill->anchors.max.x = ShareOf(value);
}

void StepSlider::OnDrag(Pointer& pointer) {
    const float share = node->rect.ShareAt(node->toStage.Inverse() * pointer.position).x;
    const int before = value;
    SetValue(1 + static_cast<int>(std::lround(share * static_cast<float>(steps - 1))));
    if (value != before) onValueChanged(value);
}

}  // namespace Kelmo
