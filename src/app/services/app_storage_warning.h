// Tells the user that nothing more can be stored: once, however often it is found out.
#pragma once

#include "core/behaviour_v2.h"
#include "core/i18n/babel.h"
#include "engine/drawing/sprite.h"
#include "net/hud/screen_hud.h"

namespace Kelmo {

class AppStorageWarning : public BehaviourV2 {
    DESCRIBED
    void WhenStorageWarning();
    Routine ShowOnceIdle();

    Ref<Babel> babel;
    Ref<ScreenHUD> screenHUD;
    Ref<SpinnerModel> spinnerModel;
    Ref<Sprite> warningIcon;
    bool appStorageWarningShown = false;
};

}  // namespace Kelmo
