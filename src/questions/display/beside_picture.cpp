#include "questions/display/beside_picture.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(BesidePicture, property<&T::picture>())

// Between what is drawn and the edge that the node holds on to.
float BesidePicture::RoomBeside() const {
    const Vec2 room = picture->node->rect.Size(), drawn = picture->sprite->size;
    return (node->Parent()->rect.Size().x - std::min(room.x, room.y * drawn.x / drawn.y)) / 2;
}

void BesidePicture::OnUpdate(float) {
    constexpr float narrowest = 170;
    if (!picture->sprite) return;
    Rect place = node->Offsets();
    place.min.x = -std::min(widest, RoomBeside());
    node->SetOffsets(place);
    node->Get<Picture>()->SetEnabled(place.Size().x >= narrowest);
}

}  // namespace Kelmo
