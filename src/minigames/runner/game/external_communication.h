// The runner for a page that hosts it by itself. The page chooses level and avatar, and is told nothing.
#pragma once

#include "minigames/hosted/external_communication_base.h"
#include "minigames/runner/game/runner_assets.h"

namespace Kelmo::Runner {

struct ConfigRunnerQTData {
    int level = 0;
    std::string avatar_3d_name;
};

class ExternalCommunication : public ExternalCommunicationBase {
    DESCRIBED
public:
    void Init(const std::string& json);  // of a ConfigRunnerQTData
    void StartRunner();
    void SetAvatar(const std::string& avatar) { runnerGameManager->OnAvatarLoad(avatar, nullptr); }

private:
    void OnAvatarReadyToLoad() { SetAvatar(configRunnerQTData.avatar_3d_name); }
    void ShowCamera();
    void CoinCollected() {}
    void GameFinished(bool /*isWin*/) {}

    Ref<RunnerGameManager> runnerGameManager;
    Ref<RunnerGameData> runnerGameData;
    ConfigRunnerQTData configRunnerQTData;
};

}  // namespace Kelmo::Runner
