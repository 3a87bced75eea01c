#include "ui/skins/meadow_flowers.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(MeadowFlowers, inject<&T::segmentation>(), property<&T::above>())

void MeadowFlowers::OnLateUpdate(float) {
    const bool areShown = WideScreen::Is(*node) && HaveRoom() &&
                          segmentation->GetCurrentSegmentation() == SegmentsEnum::junior;
    for (const Ref<Node>& flower : node->Children()) flower->SetActive(areShown);
}

bool MeadowFlowers::HaveRoom() const {
    constexpr float enoughHeight = 1900, margin = 150;  // phones on their side are lower
    if (node->stage.screen.CanvasSize().y < enoughHeight) return false;
    return !above || above->rect.Size().y + margin + node->rect.Size().y < node->Parent()->rect.Size().y;
}

}  // namespace Kelmo
