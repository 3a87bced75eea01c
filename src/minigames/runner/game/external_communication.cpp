#include "minigames/runner/game/external_communication.h"

#include "core/signals/avatar_signals.h"
#include "engine/objects/parse_json.h"
#include "engine/scene/setting.h"
#include "minigames/hosting/game_view.h"
#include "mission/minigames/mini_game_signals.h"

namespace Kelmo::Runner {

DESCRIBE(ExternalCommunication, extends<ExternalCommunicationBase>(),
    property<&T::runnerGameManager, &T::runnerGameData>(),
    action<&T::Init, &T::StartRunner, &T::SetAvatar>(),
    on<&T::OnAvatarReadyToLoad>(Signals3DEssentials::cmd_avatar_ready_to_load),
    on<&T::CoinCollected>(SignalsThreeWayQ::cmd_Coin_Collected),
    on<&T::GameFinished>(SignalsThreeWayQ::cmd_Game_Finished),
    on<&T::ShowCamera>(SignalsThreeWayQ::cmd_Set_Camera_Stack))

void ExternalCommunication::Init(const std::string& json) {
    const Json config = ParseJson(json);
    configRunnerQTData = {ValueAt<int>(config, "level"), ValueAt<std::string>(config, "avatar_3d_name")};
    bus->Publish(SignalsThreeWayQ::cmd_Activate_Scene_Parent, configRunnerQTData.level);
}

void ExternalCommunication::StartRunner() { bus->Publish(SignalsThreeWayQ::cmd_Start_Runner_Web); }

void ExternalCommunication::ShowCamera() {
    node->stage.Shared<CameraStack>().Insert(1, *runnerGameData->camera.Lock());
}

}  // namespace Kelmo::Runner
