#include "ui/widgets/slider_marks.h"
#include "engine/drawing/picture.h"
#include "ui/widgets/slider_pro.h"

namespace Kelmo {

DESCRIBE(SliderMarks, child<&T::marks>())

void SliderMarks::OnStarted() {
    const float range = node->Get<SliderPro>()->Range();
    for (int step = 0; step <= range; ++step) {
        const Vec2 place{static_cast<float>(step) / range, 0.5f};
        marks->Resolve<Picture>()->node->anchors = {place, place};
    }
}

}  // namespace Kelmo
