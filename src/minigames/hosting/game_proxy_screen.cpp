#include "minigames/hosting/game_proxy_screen.h"

#include "core/signals/game_signals.h"

namespace Kelmo {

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
