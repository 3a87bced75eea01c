// Says in words how far a room is.
#pragma once

#include "battle/live/room/room_models.h"
#include "core/i18n/babel.h"

namespace Kelmo::App::LiveBattle {

class ProgressManager : public Object {
    DESCRIBED
public:
    std::string Progress(const BaseRoomModel&, bool isRoomScreen) const;  // empty when there is nothing to say
    std::string ProgressTextJoinScreen(const BaseRoomModel& room) const { return Progress(room, false); }
    std::string ProgressTextLeaderboard(const BaseRoomModel& room) const { return Progress(room, true); }

private:
    std::string WaitingFor(int players) const;

    Ref<Babel> babel;
};

}  // namespace Kelmo::App::LiveBattle
