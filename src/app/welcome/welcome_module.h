// Has the server's welcome asked for as soon as the language is known.
#pragma once

#include "app/welcome/welcome_manager.h"
#include "core/behaviour_v2.h"

namespace Kelmo {

class WelcomeModule : public BehaviourV2 {
    DESCRIBED
    Ref<WelcomeManager> manager;
};

}  // namespace Kelmo
