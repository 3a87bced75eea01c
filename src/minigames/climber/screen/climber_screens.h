// The climber as a step of a mission, and the panel with its result.
#pragma once

#include "core/i18n/babel.h"
#include "minigames/climber/game/game_manager.h"
#include "minigames/hosting/game_proxy_screen.h"
#include "mission/question/mission_screen.h"
#include "ui/buttons/kelmo_button_content.h"

namespace Kelmo {

class ClimberProxyScreen : public GameProxyScreen, public App::Mission::IMissionScreen {
    DESCRIBED
public:
    void ApplyModel(const Payload&, const Ref<App::Mission::MissionContext>&) override { game = Game::Playing; }

private:
    void CloseGame() override;
    void DisableGame();
};

// A hand that taps until the child does.
class ClimberHint : public Component {
    DESCRIBED
    void OnEnabled() override { hasJumped = false; }
    void OnUpdate(float) override;

    Ref<App::Climber::GameManager> gameManager;
    Ref<Node> hand;
    bool hasJumped = false;
};

class ClimberEndScreenProxy : public BehaviourV2 {
    DESCRIBED
    void OnEnabled() override;
    void OnDisabled() override { gameManager->gameEnded.Remove(*this); }

    void GameOver();
    void ShowRecord();
    void OnGameEndButtonPressed();

    Ref<Babel> babel;
    Ref<App::Mission::ClimberManager> climberManager;
    Ref<App::Climber::GameManager> gameManager;
    Ref<Node> gameOverScreen, highestPreviousRecord, newHighScore;
    Ref<Text> newHighScoreText, coinsEarnedText, heightReachedThisSession, highestPreviousRecordText;
    Ref<KelmoButtonContent> nextButton;
};

}  // namespace Kelmo
