// Stands in for the content of a screen until that has come.
//
//     spinner->StartAnimation();
//     data->GetModel(request, [this](const Ref<Shop>& shop) { Show(shop); spinner->StopAnimation(); });
#pragma once

#include "core/behaviour_v2.h"
#include "engine/animation/animator.h"
#include "engine/canvas/groups.h"
#include "engine/scene/pointer.h"

namespace Kelmo {

class LocalSpinner : public BehaviourV2, public PressHandler {
    DESCRIBED
public:
    void StartAnimation();  // only after its delay does it show: many contents are faster
    void StopAnimation();
    void SetSpinnerActive(bool);

private:
    void AfterAwake() override;
    void OnDestroyed() override;
    void OnPointerDown(Pointer&) override;
    void PlayIdle();
    void PlayThenIdle(const std::string& animation);
    void PlaySound(const std::string& name);  // for the animation

    Ref<Animator> skeletonGraphic;
    Ref<CanvasGroup> localSpinnerCanvasGroup;
    Ref<CanvasGroup> canvasGroup;  // the content, if it is to be hidden and shown with the spinner
    float startDelay = 0.3f;
    Ref<Sequence> tween;
    bool showing = false;
};

}  // namespace Kelmo
