// The switch of the settings: its knob slides over to the other side.
#pragma once

#include "engine/scene/pointer.h"
#include "ui/buttons/bevel_animator.h"
#include "ui/buttons/contracts.h"
#include "ui/skins/skin_builder.h"

namespace Kelmo {

class TheSwitch : public BehaviourV2,
                  public ClickHandler,
                  public IToggleButton,
                  public ISelectableBevel,
                  public IColorSkinnable {
    DESCRIBED
public:
    bool Interactable() const { return interactable; }
    void SetInteractable(bool);

    bool IsOn() const override { return on; }
    void SetIsOn(bool) override;  // tells it even when nothing changes
    void SetValueWithoutNotify(bool);
    void ApplySkin(const Ref<SkinModel>&) override;
    FaceHeights& Heights() override { return heights; }

private:
    void OnStarted() override;
    void OnEnabled() override { UpdateBevel(); }
    void OnDisabled() override;
    void OnClick(Pointer&) override;
    void UpdateBevel();
    void Paint();

    float SliderValue() const { return slider->anchors.min.x; }
    void SetSliderValue(float);  // 0 is off, 1 is on
    void SlideTo(float);

    Ref<Graphic> background, fillFull;  // the second one covers the first one while it is on
    Ref<Node> slider;                   // the knob
    Ref<Graphic> onMark, offMark;       // on it, so that the colour is not all that tells
    Ref<SkinModel> skin;
    Ref<BevelAnimator> bevelAnimator;  // of the knob
    Ref<BevelSkinner> bevelSkinner;
    bool interactable = true;
    bool on = false;
    FaceHeights heights;  // the knob follows its skinner instead
    Ref<Sequence> slideMovement;
};

}  // namespace Kelmo
