// Any button of the app behind one face, and what gives it the skin of the child's age.
#pragma once

#include "ui/buttons/contracts.h"
#include "ui/skins/painters.h"
#include "ui/skins/skin_builder.h"

namespace Kelmo {

class KelmoButton : public Component {
    DESCRIBED
public:
    const Ref<IButton>& Button();
    const Ref<IColorSkinnable>& ColorSkinnable();

    bool Interactable() { return Button()->Interactable(); }
    void SetInteractable(bool on) { Button()->SetInteractable(on); }
    Event<>& onClick() { return Button()->onClick; }
    Event<ButtonStates>& onStateChanged() { return Button()->onStateChanged; }
    void ApplySkin(const Ref<SkinModel>& skin) { ColorSkinnable()->ApplySkin(skin); }

private:
    Ref<IButton> button;  // both on its own node
    Ref<IColorSkinnable> colorSkinnable;
};

// The skin of the child's age, for a button or for a tile that is none.
class SkinSegmentation : public BehaviourV2 {
    DESCRIBED
    void OnEnabled() override;

    Ref<ISegmentationProvider> segmentation;
    std::vector<ColorSegment> segments;
    Ref<KelmoButton> kelmoButton;  // that of its own node, unless told otherwise
};

}  // namespace Kelmo
