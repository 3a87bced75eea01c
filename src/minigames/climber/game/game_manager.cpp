/*
 * Holds the score, coins and clock of a climb and passes each change on through events. StartGame
 * resets the run and sets IsPlaying, the controller's OnUpdate then takes time off, and
 * OnGameEnded stops the run at zero or when called directly.
 */
#include "minigames/climber/game/game_manager.h"

#include "engine/drawing/color_table.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Climber {

DESCRIBE(GameManager, extends<Asset>(),
    json<&T::LoadTutorial, &T::IsRandom, &T::gameCameraClearingColor, &T::gameTime, &T::verticalSpacing>(),
    json<&T::jumpForce, &T::wallSlideJumpForce, &T::airTimeForce, &T::airTime, &T::preJumpTime>(),
    json<&T::playerSpeed, &T::wallSlideVelocity, &T::speedUpMusicTime, &T::speedUpMusicAmount>())
DESCRIBE(GameController,
    property<&T::mainCamera, &T::gameManager>(),
    on<&T::AddQuizPlayerCoins>(ClimberSignals::cmd_InitialCoinCount))

void GameManager::StartGame() {
    coinCount = 0;
    heightScore = 0;
    IsPlaying = true;
    timeRemaining = gameTime;
}

// The reset comes before the event, so that its listeners find zero coins and the full time.
void GameManager::OnPlayAgain() {
    StartGame();
    playAgain();
}

void GameManager::OnGameEnded() {
    IsPlaying = false;
    gameEnded();
}

void GameManager::OnHeightReached(float value) {
    // Heights at or below the best are dropped. Listeners get rounded metres, so 12.6 and then
    // 12.7 both report 13.
    if (value <= heightScore) return;
    heightScore = value;
    heightReached(Metres());
}

void GameManager::OnCoinEarned(const Ref<Node>& coin) {
    coinEarned(++coinCount, coin);
}

void GameManager::OnAvatarLoad(const std::string& avatar, const Loaded& callback) {
    SelectedAvatar = avatar;
    avatarLoad(avatar, callback);
}

void GameManager::Unload() {
    playAgain = gameEnded = {};
    coinEarned = {};
    heightReached = {};
}

// ---- the clock ----

void GameController::AfterAwake() {
    gameManager->GameCamera = mainCamera;
    mainCamera->background = gameManager->gameCameraClearingColor;
}

void GameController::OnUpdate(float seconds) {
    GameManager& game = *gameManager;
    if (!game.IsPlaying) return;
    game.timeRemaining -= seconds;
    // The flag is exchanged only once the time is below the limit, so later frames don't repeat
    // the signal.
    if (game.timeRemaining < game.speedUpMusicTime && !std::exchange(musicSpedUp, true))
        bus->Publish(ClimberSignals::cmd_Music_SpeedUp);
    if (game.timeRemaining <= 0) game.OnGameEnded();
}

// The time of a climb is for climbing only.
void GameController::OnAppPaused(bool on) {
    if (gameManager->IsPlaying) node->stage.clock.scale = on ? 0 : 1;
}

}  // namespace Kelmo::App::Climber
