// Tells the user that nothing more can be stored: once, however often it is found out.
#pragma once

#include "core/behaviour_v2.h"
#include "core/i18n/babel.h"
#include "engine/drawing/sprite.h"

namespace Kelmo {

class AppStorageWarning : public BehaviourV2 {
    DESCRIBED
    void WhenStorageWarning();

    Ref<Babel> babel;
    Ref<Sprite> warningIcon;
    bool appStorageWarningShown = false;
};

}  // namespace Kelmo
