// What buttons and toggles with a thick edge share: a BevelAnimator on the same node moves them, a BevelSkinner paints
// them, and a tap may wait until the press has been seen.
#pragma once

#include "ui/buttons/bevel_animator.h"
#include "ui/buttons/contracts.h"
#include "ui/buttons/delayed_tap.h"
#include "ui/buttons/face_move.h"
#include "ui/skins/skin_builder.h"

namespace Kelmo {

class BevelSelectable : public Selectable, public ISelectableBevel, public IColorSkinnable {
    DESCRIBED
public:
    using ButtonStates = Kelmo::ButtonStates;

    FaceHeights& Heights() override { return heights; }
    void ApplySkin(const Ref<SkinModel>&) override;

protected:
    void OnDisabled() override;
    void Move(ButtonStates look, const FaceMove&);
    void Wait(float seconds, std::function<void()> tap);  // unless it does not wait for its animation

    FaceHeights heights;
    DelayedTap clickTween;

private:
    bool WaitForAnimation = false;
    Ref<BevelAnimator> bevelAnimator;
};

}  // namespace Kelmo
