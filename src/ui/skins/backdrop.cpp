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

// Of the whole drawing, which is a square; all in its own units.
static constexpr float side = 1920, seenHeight = 1200;

// Only what windows of about this shape show of it has to be kept as pixels. There are few such parts, so that all
// pages share one. None of them shows the upper fifth. The groups of a drawing may reach beyond it, and stay whole.
static const char* PartFor(float seenWidth, const std::string& name) {
    if (name.find('#') != std::string::npos) return "";
    return seenWidth <= 720 ? "@0.375x0.78125" : seenWidth <= 1200 ? "@0.625x0.78125" : "@1x0.78125";
}

// It is as large in every window of the same height, and repeats: its left edge joins the right one.
void Backdrop::Spread(Picture& picture, SegmentsEnum age) const {
    const Vec2 window = node->rect.Size(), seen{seenHeight * window.x / window.y, seenHeight};
    picture.sprite = node->stage.Shared<Sprites>().Get(picture.sprite->name + PartFor(seen.x, picture.sprite->name));
    const Vec2 drawn = picture.sprite->size;
    const float bottom = (side - seenHeight) * (belowWindow < 0 ? BelowWindow(age) : belowWindow);
    const Vec2 corner{(drawn.x - seen.x) / 2, bottom};
    picture.uv = {corner / drawn, (corner + seen) / drawn};
}

}  // namespace Kelmo
