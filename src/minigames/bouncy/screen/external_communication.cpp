#include "minigames/bouncy/screen/external_communication.h"

#include "engine/objects/parse_json.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo::BouncySums {

DESCRIBE(ExternalCommunication, extends<ExternalCommunicationBase>(),
    child<&T::bouncySumsScreen>("game"),
    child<&T::backgroundMovement>("world"),
    property<&T::bouncySumsChannel, &T::numpadChannel>(),
    action<&T::BouncySumsStartGame, &T::BouncySumsCancelGame, &T::GoToOtherTables>())

void ExternalCommunication::AfterAwake() {
    bouncySumsChannel->GameEnded.Add(*this, [this] { OnGameEnded(); });
    bouncySumsScreen->node->SetActive(false);
    VolumeChange(50);
}

void ExternalCommunication::BouncySumsStartGame(const std::string& json) {
    logger->Info("{0}", json);
    const auto game = Make<MultiplicationGameModel>();
    for (const std::string& fault : Fill(*game, ParseJson(json))) logger->Warning("{0}", fault);
    bouncySumsChannel->OnGameLeft();
    backgroundMovement->MoveToGameplayLayout();
    bouncySumsScreen->node->SetActive(true);
    bouncySumsScreen->ApplyModel(game);
}

void ExternalCommunication::BouncySumsCancelGame() {
    bouncySumsScreen->node->SetActive(false);
    GoToOtherTables();
}

void ExternalCommunication::GoToOtherTables() { backgroundMovement->MoveToStartLayout(); }

void ExternalCommunication::OnGameEnded() {
    backgroundMovement->MoveToEndLayout();
    bouncySumsScreen->node->SetActive(false);
}

void ExternalCommunication::OnUpdate(float) {
    const std::vector<int> digits = DigitsTypedOn(node->stage.keyboard);
    if (!digits.empty()) numpadChannel->OnInputPressed(std::ranges::min(digits));
}

}  // namespace Kelmo::BouncySums
