// Something to press, which sinks under the finger. It needs a Picture, or another graphic, to be touched by.
//
//     backpack: size=164
//         Picture sprite=junior/build/backpack-empty
//         Junior.Button
#pragma once

#include "engine/scene/pointer.h"
#include "junior/common/service.h"

namespace Kelmo::Junior {

class Button : public JuniorComponent, public PressHandler, public ClickHandler {
    DESCRIBED
public:
    Event<> clicked;

private:
    void OnDisabled() override;
    void OnPointerDown(Pointer&) override;
    void OnPointerUp(Pointer&) override;
    void OnClick(Pointer&) override;

    void ScaleTo(float share, float seconds, Ease);

    std::optional<Vec3> restingScale;  // while it is not at rest
    Ref<Sequence> press;
};

}  // namespace Kelmo::Junior
