// Holds the header of a battle's questions: as large as on any page, but not on a phone on its side, where four answers
// have to fit below it.
#pragma once

#include "core/behaviour_v2.h"

namespace Kelmo::App::Battle {

class AboveQuestions : public BehaviourV2 {
    DESCRIBED
    void AfterAwake() override;

    bool isTablet = false, isLandscape = false;
    Ref<Node> questions;
};

}  // namespace Kelmo::App::Battle
