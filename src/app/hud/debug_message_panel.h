// What the app is waiting for, by name: for those who test it.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/text/text.h"
#include "net/hud/spinner_model.h"

namespace Kelmo {

class DebugMessagePanel : public BehaviourV2 {
    DESCRIBED
    void AfterAwake() override;
    void OnEnabled() override { Redraw(); }
    void Redraw();

    Ref<SpinnerModel> spinnerModel;
    Ref<Text> debuggerHeader, debuggerContent;
};

}  // namespace Kelmo
