// The same tile as BevelButton, all in one: it takes its colours from the palette of its skin, and the hole that it
// leaves when it sinks from the panel behind it.
#pragma once

#include "ui/buttons/contracts.h"
#include "ui/buttons/delayed_tap.h"
#include "ui/buttons/face_move.h"
#include "ui/skins/skin_builder.h"
#include "engine/drawing/picture.h"

namespace Kelmo {

class ButtonBevel : public Selectable, public IButton, public IColorSkinnable {
    DESCRIBED
public:
    using ButtonStates = Kelmo::ButtonStates;

    bool Interactable() const override { return IsInteractable(); }
    void SetInteractable(bool on) override { Selectable::SetInteractable(on); }
    void ApplySkin(const Ref<SkinModel>&) override;
    void SetDown(bool);
    void SetWaitForAnimation(bool on) { waitForAnimation = on; }
    float CurrentBevelHeight() const { return bevelEffect->BevelDistance(); }
    void SetCurrentBevelHeight(float height) { bevelEffect->SetBevelDistance(height); }
    void KillTween();

private:
    void OnCreated() override;
    void OnDisabled() override;
    void DoStateTransition(ButtonStates) override;
    void SetState(ButtonStates, const FaceMove&);
    void OnPointerClick() override;
    void ApplySkin();
    void FindPanel();

    Ref<Picture> buttonImage;  // these two are those of its own node, unless told otherwise
    Ref<RoundBevelEffect> bevelEffect;
    Ref<Picture> parentImage;  // the panel: the nearest plain picture around the button, unless told otherwise
    FaceHeights bevelData;
    Ref<SkinModel> skin;
    bool waitForAnimation = false;
    bool colorDisabledState = false, colorDownState = true;
    std::string soundEffect = "sfx://button/forward";

    bool down = false;
    float targetDistance = -1;
    Ref<Sequence> currentTween;
    DelayedTap clickTween;
};

}  // namespace Kelmo
