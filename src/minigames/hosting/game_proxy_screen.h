// The screen of a game that runs in a scene of its own, as a step of a mission. The game closes with its screen, also
// when that is only covered: in sight again, it begins anew, or the mission goes on behind it.
//
//     DESCRIBE(ClimberProxyScreen, on<&T::GoOn>(MissionSignals::cmd_question_go_on))
#pragma once

#include "navigation/screen_interfaces.h"

namespace Kelmo {

class GameProxyScreen : public RouteScreen {
protected:
    void OnDisabled() override;
    void GoOn();

    virtual void CloseGame() = 0;
    virtual void TakeUpGame();  // for those that cannot be taken up again, the mission goes on

    enum class Game { None, Playing, Covered };
    Game game = Game::None;  // Playing from the moment that it is asked for
};

}  // namespace Kelmo
