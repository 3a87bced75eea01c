#include "questions/display/resizeable_image.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(ResizeableImage, property<&T::image, &T::parentLayoutElement>())

void ResizeableImage::ApplyModel(const Ref<Sprite>& sprite) {
    image->sprite = sprite;
    if (sprite)
        Start(FitWidth());
    else
        SetHeight(0);
}

// The width is known once the frame has been laid out.
Routine ResizeableImage::FitWidth() {
    co_await EndOfFrame();
    if (!image->sprite) co_return;
    const Node& around = parentLayoutElement ? *parentLayoutElement : *node->Parent();
    SetHeight(around.rect.Size().x * image->sprite->size.y / image->sprite->size.x);
}

void ResizeableImage::SetHeight(float height) {
    node->minimum.y = node->preferred.y = height;
    if (parentLayoutElement) parentLayoutElement->preferred.y = height;
}

}  // namespace Kelmo
