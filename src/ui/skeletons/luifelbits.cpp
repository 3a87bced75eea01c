/*
 * Hangs copies of one template item side by side until they span the canvas, and adds more when a
 * resize makes room; surplus ones stay.
 */
#include "ui/skeletons/luifelbits.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::UI {

DESCRIBE(Luifelbits,
    inject<&T::mainCanvas>("mainCanvas"),
    child<&T::marquiseListBuilder>(),
    property<&T::shouldAnimate>())

void Luifelbits::Hang() {
    const int width = static_cast<int>(marquiseListBuilder->Resolve<SkeletonGraphic>(0)->node->minimum.x);
    // One more covers the part lost in the division, and another is spare: a canvas of 1000 and a
    // width of 300 give 3 + 2 = 5. The lower bound of 1 avoids a division by zero.
    const std::size_t count = static_cast<int>(mainCanvas->RealSize().x) / std::max(width, 1) + 2;
    while (bulbs.size() < count) {
        bulbs.push_back(marquiseListBuilder->Resolve<SkeletonGraphic>(bulbs.size()));
        if (!shouldAnimate) continue;
        bulbs.back()->SetAnimation("Entry");
        bulbs.back()->Update(static_cast<float>(bulbs.front()->Current()->Seconds()));  // in step with those that hang
    }
}

}  // namespace Kelmo::App::UI
