// Starts the games without a mission around them.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/text/input_field.h"
#include "ui/buttons/the_switch.h"

namespace Kelmo::Debug {

class DebugScenesTab : public BehaviourV2 {
    DESCRIBED

public:
    void LaunchClimber();
    void LaunchRunner();
    void LaunchAutomatizationGame();

private:
    void MakeRoomForGame();

    Ref<InputField> runnerLevelInputField, climberLevelInputField;
    Ref<TheSwitch> randomSwitch, skipTutorialSwitch;
    Ref<Node> debugWindow;
};

int ClimberLevelOf(std::string_view typed);      // 1 to 3
int RunnerLevelIndexOf(std::string_view typed);  // 0 to 11

}  // namespace Kelmo::Debug
