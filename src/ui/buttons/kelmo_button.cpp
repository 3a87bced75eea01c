#include "ui/buttons/kelmo_button.h"
#include "core/signals/segmentation_signals.h"
#include "engine/scene/setting.h"
#include "ui/skins/bevel_skinner.h"

namespace Kelmo {

DESCRIBE(KelmoButton)
DESCRIBE(SkinSegmentation,
    extends<Component>(), inject<&T::segmentation>(), property<&T::segments, &T::kelmoButton>(),
    on<&T::OnEnabled>(SegmentationSignals::cmd_Switch))

const Ref<IButton>& KelmoButton::Button() {
    if (!button) button = node->Get<IButton>();
    return button;
}

const Ref<IColorSkinnable>& KelmoButton::ColorSkinnable() {
    if (!colorSkinnable) colorSkinnable = node->Get<IColorSkinnable>();
    return colorSkinnable;
}

void SkinSegmentation::OnEnabled() {
    if (!kelmoButton) kelmoButton = node->Get<KelmoButton>();
    const ColorSegment* const own = Find(segments, segmentation->GetCurrentSegmentation());
    if (!own) return;
    if (kelmoButton)
        kelmoButton->ApplySkin(own->skin);
    else
        node->Get<BevelSkinner>()->ApplyModel(own->skin);
}

}  // namespace Kelmo
