#include "minigames/climber/game/external_communication.h"

#include "core/signals/avatar_signals.h"
#include "engine/objects/parse_json.h"
#include "engine/scene/setting.h"
#include "minigames/hosting/game_view.h"

namespace Kelmo::App::Climber {

DESCRIBE(ExternalCommunication, extends<ExternalCommunicationBase>(),
    property<&T::gameManager>(),
    on<&T::OnAvatarReadyToLoad>(Signals3DEssentials::cmd_avatar_ready_to_load))

void ExternalCommunication::OnStarted() {
    node->stage.Shared<CameraStack>().Insert(1, *gameManager->GameCamera.Lock());
}

void ExternalCommunication::Init(const std::string& json) {
    gameManager->IsPlaying = false;
    const Json config = ParseJson(json);
    configClimberData = {ValueAt<int>(config, "level"), ValueAt<std::string>(config, "avatar_3d_name")};
    LoadClimberLevel(configClimberData.level);
}

// After a climb, the shaft needs its figure back.
void ExternalCommunication::StartClimber() {
    gameManager->HeightScore() > 0 ? gameManager->OnPlayAgain() : gameManager->StartGame();
}

}  // namespace Kelmo::App::Climber
