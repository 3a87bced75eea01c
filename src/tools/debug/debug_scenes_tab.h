// Starts the games without a mission around them.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/text/input_field.h"
#include "minigames/climber/game/game_manager.h"
#include "ui/buttons/the_switch.h"

namespace Kelmo::Debug {

class DebugScenesTab : public BehaviourV2 {
    DESCRIBED

public:
    void LaunchClimber();
    void LaunchRunner();
    void LaunchAutomatizationGame();

private:
    void ShowGame(const std::string& hud);
    void CloseGame();

    Ref<App::Climber::GameManager> gameManager;
    Ref<InputField> runnerLevelInputField, climberLevelInputField;
    Ref<TheSwitch> randomSwitch, skipTutorialSwitch;
    std::string runnerHud, climberHud;  // templates, each with a DebugGame
    Ref<Node> debugWindow;
    Ref<Node> game;
};

// Lies over the app's screens, which rest until it is left.
class DebugGame : public BehaviourV2 {
    DESCRIBED

public:
    Event<> ended;

private:
    void OnEnabled() override { ShowScreens(false); }
    void OnDestroyed() override { ended(); }
    void LeaveGame();
    void ShowScreens(bool) const;

    std::string leaveCommand;
};

int ClimberLevelOf(std::string_view typed);      // 1 to 3
int RunnerLevelIndexOf(std::string_view typed);  // 0 to 11

}  // namespace Kelmo::Debug
