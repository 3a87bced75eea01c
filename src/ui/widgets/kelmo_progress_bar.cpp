#include "ui/widgets/kelmo_progress_bar.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(KelmoProgressBar, inject<&T::colors>(), property<&T::barImage, &T::trackImage>())

void KelmoProgressBar::ApplyModel(const KelmoProgressBarModel& model) {
    barImage->color = (*colors)[model.bar_color];
    trackImage->color = (*colors)[model.track_color];
}

void KelmoProgressBar::SetProgress(float fraction) {
    const float least = trackImage->node->RealSize().y / barImage->node->RealSize().x;
    Node& fill = *trackImage->node;
    const Rect offsets = fill.Offsets();
    fill.anchors.max.x = std::clamp(fraction, least, 1.0f);
    fill.SetOffsets({offsets.min, {0, offsets.max.y}});
}

}  // namespace Kelmo
