#include "tools/debug/debug_scenes_tab.h"

#include "core/audio/audio_signals.h"
#include "minigames/bouncy/rules/game_models.h"
#include "mission/minigames/climber_manager.h"
#include "navigation/navigation_stack.h"
#include "navigation/router.h"
#include "navigation/screen_stack_signals.h"
#include "tools/debug/debug_main_tab.h"

namespace Kelmo::Debug {

using namespace App::Mission;

DESCRIBE(DebugScenesTab,
    child<&T::runnerLevelInputField>(), child<&T::climberLevelInputField>(),
    property<&T::gameManager, &T::randomSwitch, &T::skipTutorialSwitch>(),
    property<&T::runnerHud, &T::climberHud, &T::debugWindow>(),
    action<&T::LaunchClimber, &T::LaunchRunner, &T::LaunchAutomatizationGame>())

DESCRIBE(DebugGame, property<&T::leaveCommand>(), action<&T::LeaveGame>())

int ClimberLevelOf(std::string_view typed) { return std::clamp(ParseNumber<int>(typed).value_or(1), 1, 3); }

int RunnerLevelIndexOf(std::string_view typed) { return std::clamp(ParseNumber<int>(typed).value_or(2), 1, 12) - 1; }

void DebugScenesTab::LaunchClimber() {
    CloseGame();
    const auto giveBack = [game = gameManager, time = gameManager->gameTime, isRandom = gameManager->IsRandom,
                           hasTutorial = gameManager->LoadTutorial] {
        game->gameTime = time;
        game->IsRandom = isRandom;
        game->LoadTutorial = hasTutorial;
    };
    gameManager->gameTime = 5;
    gameManager->IsRandom = randomSwitch->IsOn();
    gameManager->Replayable = true;
    gameManager->LoadTutorial = skipTutorialSwitch->IsOn();
    const auto climberManager = graph->Get<ClimberManager>();
    climberManager->level_index = ClimberLevelOf(climberLevelInputField->Value()) - 1;
    climberManager->Play(true);
    ShowGame(climberHud);
    game->Get<DebugGame>()->ended.Add(*this, giveBack);  // to the climbs that missions lead to
}

void DebugScenesTab::LaunchRunner() {
    bus->Publish(AudioSignals::cmd_Music_Pause, AudioPauseModel());
    bus->Publish(SignalsThreeWayQ::cmd_Disable_Game);
    bus->DelayedPublish(SignalsThreeWayQ::cmd_Play_Game, RunnerLevelIndexOf(runnerLevelInputField->Value()));
    ShowGame(runnerHud);
}

void DebugScenesTab::CloseGame() {
    if (game) game->DestroyNow();
}

void DebugScenesTab::ShowGame(const std::string& hud) {
    CloseGame();
    graph->Get<NavigationStackV2>()->DestroyExceptRoot();
    game = node->stage.templates.Instantiate(hud, *graph->Get<Node>("go://ui-target"));
    debugWindow->SetActive(false);
}

void DebugScenesTab::LaunchAutomatizationGame() {
    const auto route = Make<Route>("MultiplicationLearningGameMissionNode");
    route->model = Make<BouncySums::BouncySumsStartModel>();
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
}

void DebugGame::ShowScreens(bool areShown) const {
    graph->Get<Router>()->node->Find("screens")->SetActive(areShown);
}

void DebugGame::LeaveGame() {
    bus->Publish(leaveCommand);
    ShowScreens(true);
    node->Destroy();
}

}  // namespace Kelmo::Debug
