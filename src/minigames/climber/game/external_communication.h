// The climber for a page that hosts it by itself. The page chooses level and avatar, and starts the clock.
#pragma once

#include "minigames/climber/game/game_manager.h"
#include "minigames/hosted/external_communication_base.h"

namespace Kelmo::App::Climber {

class ExternalCommunication : public ExternalCommunicationBase {
    DESCRIBED
public:
    void Init(const std::string& json);  // {"level": 0, "avatar_3d_name": "frog"}
    void LoadClimberLevel(int level) { bus->Publish(ClimberSignals::cmd_LoadGeoRandom, level); }
    void StartClimber();
    void ClimberEndGame() { gameManager->OnGameEnded(); }
    void SetAvatar(const std::string& avatar) { gameManager->OnAvatarLoad(avatar, nullptr); }
    void RecalculateCameraFrustum() { bus->Publish(ClimberSignals::cmd_RecalculateCameraFov); }

    // Pages may call these, to no effect.
    void OnCoinEarned(int /*count*/) {}
    void OnHeightReached(int /*height*/) {}

private:
    void OnStarted() override;
    void OnAvatarReadyToLoad() { SetAvatar(configClimberData.avatar_3d_name); }

    Ref<GameManager> gameManager;
    struct {
        int level = 0;
        std::string avatar_3d_name;
    } configClimberData;
};

}  // namespace Kelmo::App::Climber
