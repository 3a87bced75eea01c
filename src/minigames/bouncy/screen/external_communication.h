// Bouncy sums for a page that hosts it by itself: the page chooses the tables and shows the score.
#pragma once

#include "minigames/bouncy/play/background_movement.h"
#include "minigames/bouncy/play/game_layout.h"
#include "minigames/hosted/external_communication_base.h"

namespace Kelmo::BouncySums {

class ExternalCommunication : public ExternalCommunicationBase {
    DESCRIBED
public:
    void BouncySumsStartGame(const std::string& json);  // of a MultiplicationGameModel
    void BouncySumsCancelGame();
    void GoToOtherTables();

private:
    void AfterAwake() override;
    void OnUpdate(float) override;
    void OnGameEnded();

    Ref<BouncySumsChannel> bouncySumsChannel;
    Ref<NumpadChannel> numpadChannel;
    Ref<BouncySumsGameLayout> bouncySumsScreen;
    Ref<BouncySumsBackgroundMovement> backgroundMovement;
};

}  // namespace Kelmo::BouncySums
