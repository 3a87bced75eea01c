#include "ui/skins/backdrop.h"
#include "core/signals/segmentation_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(Backdrop,
    inject<&T::segmentation>(), property<&T::junior, &T::medior, &T::senior>(),
    on<&T::OnSegmentationSwitched>(SegmentationSignals::cmd_Switch))

void Backdrop::OnSegmentationSwitched() {
    const SegmentsEnum age = segmentation->GetCurrentSegmentation();
    node->Get<Picture>()->sprite = age == SegmentsEnum::senior ? senior : age == SegmentsEnum::medior ? medior : junior;
}

}  // namespace Kelmo
