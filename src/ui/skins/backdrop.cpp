#include "ui/skins/backdrop.h"
#include "core/signals/segmentation_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(Backdrop,
    inject<&T::segmentation>(),
    property<&T::junior, &T::medior, &T::senior, &T::goesOn, &T::belowWindow>(),
    on<&T::OnSegmentationSwitched>(SegmentationSignals::cmd_Switch))

void Backdrop::OnSegmentationSwitched() {
    const SegmentsEnum age = segmentation->GetCurrentSegmentation();
    Picture& picture = *node->Get<Picture>();
    picture.sprite = age == SegmentsEnum::senior ? senior : age == SegmentsEnum::medior ? medior : junior;
    if (goesOn) Spread(picture, age);
}

// How much of what does not fit lies below the window.
static constexpr float BelowWindow(SegmentsEnum age) {
    return age == SegmentsEnum::senior ? 0.04f : age == SegmentsEnum::medior ? 0.08f : 0.13f;
}

// It is as large in every window of the same height, and repeats: its left edge joins the right one.
void Backdrop::Spread(Picture& picture, SegmentsEnum age) const {
    constexpr float high = 0.625f;  // share of its height that is seen
    const Vec2 window = node->rect.Size(), drawn = picture.sprite->size;
    const float across = high * window.x / window.y * drawn.y / drawn.x;
    const float bottom = (1 - high) * (belowWindow < 0 ? BelowWindow(age) : belowWindow);
    picture.uv = {{(1 - across) / 2, bottom}, {(1 + across) / 2, bottom + high}};
}

}  // namespace Kelmo
