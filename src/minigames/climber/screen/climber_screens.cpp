#include "minigames/climber/screen/climber_screens.h"

#include "core/signals/game_signals.h"
#include "core/signals/mission_signals.h"
#include "engine/animation/particle_system.h"
#include "engine/objects/unicode.h"
#include "engine/scene/setting.h"
#include "minigames/climber/game/player_controller.h"
#include "minigames/trainer/game_button.h"

namespace Kelmo {

DESCRIBE(ClimberProxyScreen,
    on<&T::DisableGame>(ClimberSignals::cmd_Close),
    on<&T::GoOn>(MissionSignals::cmd_question_go_on))
DESCRIBE(ClimberHint, property<&T::gameManager>(), child<&T::hand>())
DESCRIBE(ClimberEndScreenProxy,
    inject<&T::babel, &T::climberManager>(),
    property<&T::gameManager>(),
    child<&T::gameOverScreen>(), child<&T::highestPreviousRecord>(), child<&T::newHighScore>(),
    child<&T::newHighScoreText>(), child<&T::highestPreviousRecordText>(),
    child<&T::coinsEarnedText>(), child<&T::heightReachedThisSession>(), child<&T::nextButton>(),
    on<&T::OnGameEndButtonPressed>(ClimberSignals::cmd_Replay))

void ClimberProxyScreen::DisableGame() {
    if (game != Game::Playing) return;
    game = Game::None;
    bus->Publish(GameSignals::cmd_lane_chooser_next);
}

// One that has ended by itself is closed by now.
void ClimberProxyScreen::CloseGame() {
    if (game == Game::Covered) bus->Publish(ClimberSignals::cmd_Close);
}

void ClimberHint::OnUpdate(float) {
    const bool isPlaying = gameManager->IsPlaying;
    hasJumped = isPlaying && (hasJumped || App::Climber::InputController::AirTimeStarted(node->stage));
    hand->SetActive(isPlaying && !hasJumped);
}

// ---- the result ----

void ClimberEndScreenProxy::OnEnabled() {
    gameOverScreen->SetActive(false);
    gameManager->gameEnded.Add(*this, [this] { GameOver(); });
}

void ClimberEndScreenProxy::GameOver() {
    gameOverScreen->SetActive(true);
    coinsEarnedText->text = FormatText("{0} {1}!", gameManager->CoinCount(), babel->GetText("coins"));
    heightReachedThisSession->text = FormatText("{0}m", gameManager->Metres());
    ShowRecord();
    nextButton->ApplyModel(GameButton{.text = babel->GetText("Ready")}.Model(
        gameManager->Replayable ? ClimberSignals::cmd_Replay : ClimberSignals::cmd_Close));
}

void ClimberEndScreenProxy::ShowRecord() {
    const bool isRecord = gameManager->Metres() > climberManager->level_height;
    newHighScore->SetActive(isRecord);
    highestPreviousRecord->SetActive(!isRecord);
    newHighScoreText->text = ToUpper(babel->GetText("High score"));
    highestPreviousRecordText->text = FormatText("{0} {1}m", newHighScoreText->text, climberManager->level_height);
    for (const Ref<ParticleSystem>& confetti : newHighScore->GetAllBelow<ParticleSystem>()) confetti->Play();
}

void ClimberEndScreenProxy::OnGameEndButtonPressed() {
    gameOverScreen->SetActive(false);
    gameManager->OnPlayAgain();
}

}  // namespace Kelmo
