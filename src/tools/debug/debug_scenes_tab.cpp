#include "tools/debug/debug_scenes_tab.h"

#include "core/audio/audio_signals.h"
#include "minigames/bouncy/rules/game_models.h"
#include "mission/minigames/climber_manager.h"
#include "navigation/navigation_stack.h"
#include "navigation/route_to.h"
#include "navigation/screen_stack_signals.h"
#include "tools/debug/debug_main_tab.h"

namespace Kelmo::Debug {

DESCRIBE(DebugScenesTab,
    child<&T::runnerLevelInputField>(), child<&T::climberLevelInputField>(),
    property<&T::randomSwitch, &T::skipTutorialSwitch, &T::debugWindow>(),
    action<&T::LaunchClimber, &T::LaunchRunner, &T::LaunchAutomatizationGame>())

int ClimberLevelOf(std::string_view typed) { return std::clamp(ParseNumber<int>(typed).value_or(1), 1, 3); }

int RunnerLevelIndexOf(std::string_view typed) { return std::clamp(ParseNumber<int>(typed).value_or(2), 1, 12) - 1; }

void DebugScenesTab::LaunchClimber() {
    const auto climberManager = graph->Get<App::Mission::ClimberManager>();
    climberManager->level_index = ClimberLevelOf(climberLevelInputField->Value()) - 1;
    climberManager->Play(true);
    MakeRoomForGame();
}

void DebugScenesTab::LaunchRunner() {
    bus->Publish(AudioSignals::cmd_Music_Pause);
    bus->Publish("cmd://3wayq/disable");
    bus->DelayedPublish("cmd://3wayq/play", RunnerLevelIndexOf(runnerLevelInputField->Value()));
    MakeRoomForGame();
}

void DebugScenesTab::MakeRoomForGame() {
    graph->Get<NavigationStackV2>()->DestroyExceptRoot();
    debugWindow->SetActive(false);
}

void DebugScenesTab::LaunchAutomatizationGame() {
    const auto route = Make<Route>("MultiplicationLearningGameMissionNode");
    route->model = Make<BouncySums::BouncySumsStartModel>();
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
}

}  // namespace Kelmo::Debug
