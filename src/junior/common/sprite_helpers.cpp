#include "junior/common/sprite_helpers.h"
#include "engine/scene/setting.h"

namespace Kelmo::Junior {

DESCRIBE(SpriteMaskFitter, property<&T::mask, &T::fitOnEnable>())
DESCRIBE(SpriteSwapper, action<&T::SwapSprites>())

void SpriteMaskFitter::OnEnabled() {
    if (fitOnEnable) Fit();
}

// In the coordinates of this node's parent, which may lean towards a camera.
void SpriteMaskFitter::Fit() {
    const Ref<Sprite> sprite = node->Get<Picture>()->sprite;
    if (!sprite) return;
    const Vec2 maskSize = mask->RealSize();
    const Rect own{maskSize * mask->pivot * -1, maskSize * (Vec2{1, 1} - mask->pivot)};
    const Rect opening = (node->Parent()->ToStage().Inverse() * mask->ToStage()).BoundsOf(own);

    const Vec2 room = opening.Size();
    const float scale = room.x > room.y ? room.x / sprite->size.x : room.y / sprite->size.y;
    node->size = sprite->size;
    node->pivot = sprite->pivot;
    node->position = opening.PointAt(sprite->pivot);
    node->scale = {scale, scale, scale};
}

void SpriteSwapper::SwapSprites(const std::string& sprite) {
    node->Get<Picture>()->sprite = node->stage.Shared<Sprites>().Get(sprite);
}

}  // namespace Kelmo::Junior
