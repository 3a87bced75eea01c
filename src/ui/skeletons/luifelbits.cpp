#include "ui/skeletons/luifelbits.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::UI {

DESCRIBE(Luifelbits,
    inject<&T::mainCanvas>("mainCanvas"),
    child<&T::marquiseListBuilder>(),
    property<&T::shouldAnimate>())

void Luifelbits::AfterAwake() {
    const int width = static_cast<int>(marquiseListBuilder->Resolve<SkeletonGraphic>(0)->node->minimum.x);
    const int count = static_cast<int>(mainCanvas->RealSize().x) / std::max(width, 1) + 2;
    for (int i = 0; i < count; ++i) bulbs.push_back(marquiseListBuilder->Resolve<SkeletonGraphic>(i));
    if (!shouldAnimate) return;
    for (const Ref<SkeletonGraphic>& bulb : bulbs) {
        bulb->SetAnimation("Entry");
        bulb->Update(0);
    }
}

}  // namespace Kelmo::App::UI
