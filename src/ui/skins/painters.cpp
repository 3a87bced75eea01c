#include "ui/skins/painters.h"
#include "core/signals/segmentation_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(ColorSegmentation,
    inject<&T::segmentation>(),
    property<&T::colors>(),
    on<&T::OnImageSetChanged>(SegmentationSignals::cmd_Switch))
DESCRIBE(GraphicSkin, property<&T::graphic, &T::skin>())
DESCRIBE(Skinner, inject<&T::skinSet>(), property<&T::skin>())
DESCRIBE(ApplyKelmoColor, inject<&T::kelmoColors>(), property<&T::eKelmoColor, &T::graphic>())

static void Paint(Node& node, const Ref<Graphic>& chosen, Color color) {
    if (const Ref<Graphic> graphic = chosen ? chosen : node.Get<Graphic>()) graphic->color = color;
}

void ColorSegmentation::ApplySegment() {
    if (const ColorSegment* const own = Find(colors, segmentation->GetCurrentSegmentation()))
        Paint(*node, nullptr, own->Color());
}

void ColorSegmentation::OnImageSetChanged() {
    logger->Info("Color change detected, changing {0}", node->name);
    ApplySegment();
}

void GraphicSkin::ApplyModel(const Skin& chosen) {
    skin = chosen;
    if (skin.model) Paint(*node, graphic, skin.Color());
}

void Skinner::ApplyModel(const Ref<SkinModel>& chosen) {
    skin = chosen;
    if (skin) Paint(*node, nullptr, skin->panel);
}

void ApplyKelmoColor::OnEnabled() { Paint(*node, graphic, (*kelmoColors)[eKelmoColor]); }

}  // namespace Kelmo
