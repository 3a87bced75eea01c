// The state of a climb, which outlives its scene, and the clock that ends it.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/world/world_camera.h"
#include "mission/minigames/climber_manager.h"

namespace Kelmo::App::Climber {

class GameManager : public Asset, public Mission::IClimberGame {
    DESCRIBED
public:
    using Loaded = std::function<void(const Ref<Node>& avatar)>;

    void StartGame();
    void OnPlayAgain();
    void OnGameEnded();
    void OnHeightReached(float);
    void OnCoinEarned(const Ref<Node>& coin);
    void OnAvatarLoad(const std::string& avatar, const Loaded&);
    void Unload();  // nobody hears of this game any more

    int Metres() const override { return static_cast<int>(std::nearbyint(heightScore)); }
    int CoinCount() const override { return coinCount; }
    float TimeRemaining() const override { return timeRemaining; }
    float GameTime() const override { return gameTime; }
    float HeightScore() const { return heightScore; }

    bool IsPlaying = false;
    bool Replayable = false;  // then its result is not reported
    bool LoadTutorial = true, IsRandom = true;
    std::string SelectedAvatar = "default";
    Weak<WorldCamera> GameCamera;

    Color gameCameraClearingColor;
    float gameTime = 0;
    float jumpForce = 0, wallSlideJumpForce = 0;
    float airTimeForce = 0, airTime = 0;  // more lift while the jump is held, for so long
    float preJumpTime = 0;                // a press in the air is remembered for so long
    float playerSpeed = 0, wallSlideVelocity = 0;
    float verticalSpacing = 0;  // from row to row
    float speedUpMusicTime = 0, speedUpMusicAmount = 1;

    Event<> playAgain, gameEnded;
    Event<const std::string&, const Loaded&> avatarLoad;

private:
    friend class GameController;

    float timeRemaining = 0, heightScore = 0;
    int coinCount = 0;
};

class GameController : public BehaviourV2 {
    DESCRIBED
public:
    Ref<GameManager> gameManager;

private:
    void AfterAwake() override;
    void OnUpdate(float seconds) override;
    void OnAppPaused(bool on) override;
    void AddQuizPlayerCoins(int coins) { gameManager->coinCount += coins; }

    Ref<WorldCamera> mainCamera;
    bool musicSpedUp = false;
};

}  // namespace Kelmo::App::Climber
