// Let anything shrink under the finger and spring back.
#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"
#include "engine/scene/pointer.h"

namespace Kelmo {

// Grows back when the finger slides off, and shrinks again when it returns.
class LabelButtonAnimator : public Component, public HoverHandler, public PressHandler {
    DESCRIBED
    void OnStarted() override;
    void OnPointerEnter(Pointer&) override;
    void OnPointerExit(Pointer&) override;
    void OnPointerDown(Pointer&) override;
    void OnPointerUp(Pointer&) override;
    void ScaleTo(Vec3, float seconds, Ease);
    void Press();
    void Cancel();

    float scaleDown = 0.9f;
    Vec3 scale;
    Ref<Sequence> tween;
    bool pressed = false, inside = false;
};

class SimpleButtonAnimator : public Component, public PressHandler {
    DESCRIBED
    void OnDisabled() override;
    void OnPointerDown(Pointer&) override { ScaleTo(0.9f, 0.25f, ease::OutQuad); }
    void OnPointerUp(Pointer&) override { ScaleTo(1, 1, ease::OutElastic); }
    void ScaleTo(float, float seconds, Ease);

    Ref<Sequence> buttonAnimation;
};

}  // namespace Kelmo
