#include "ui/effects/dynamic_corners.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(DynamicCorners, property<&T::widthHeightWeight, &T::percentage>())
DESCRIBE(Panel, property<&T::roundedCorner>())

void DynamicCorners::Apply() {
    const Ref<IRoundEffect> effect = node->Get<IRoundEffect>();
    if (!effect) return;
    const Vec2 size = node->rect.Size();
    const float length = std::lerp(size.x, size.y, std::clamp(widthHeightWeight, 0.0f, 1.0f));
    effect->SetRadius(percentage * length / 2);
}

const Ref<RoundEffect>& Panel::RoundEffect1() {
    if (!roundEffect) roundEffect = node->Get<RoundEffect>();
    return roundEffect;
}

void Panel::SetRoundEffect1(const Ref<RoundEffect>& effect) {
    roundEffect = effect;
    if (!effect) return;
    effect->SetEnabled(roundedCorner != RoundedCornerType::NoBorder);
    effect->SetRadius(static_cast<float>(roundedCorner));
}

}  // namespace Kelmo
