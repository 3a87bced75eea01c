#include "minigames/hosting/game_proxy_screen.h"

#include "core/signals/game_signals.h"
#include "core/signals/mission_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(GameProxyScreen, on<&T::GoOn>(MissionSignals::cmd_question_go_on))

void GameProxyScreen::OnDisabled() {
    if (game == Game::Playing) game = Game::Covered;
    CloseGame();
}

void GameProxyScreen::GoOn() {
    if (game != Game::Covered) return;
    game = Game::None;
    TakeUpGame();
}

void GameProxyScreen::TakeUpGame() { bus->Publish(GameSignals::cmd_lane_chooser_next); }

}  // namespace Kelmo
