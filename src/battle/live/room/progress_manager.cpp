#include "battle/live/room/progress_manager.h"

namespace Kelmo::App::LiveBattle {

DESCRIBE(ProgressManager, singleton(), inject<&T::babel>())

std::string ProgressManager::Progress(const BaseRoomModel& room, bool isRoomScreen) const {
    const std::string& state = room.sub_state;
    if (state == "initial") return babel->GetText("Ready to Start");
    if (state == "preparing" && isRoomScreen) return babel->GetText("Preparing room in leader board screen");
    if (state == "preparing") return babel->GetText("Preparing room in join screen");
    if (state == "answering") return WaitingFor(room.yet_to_answer_players_count);
    if (state == "leader_board")
        return babel->GetText("Getting ready for question {0}", room.current_question_index + 1);
    if (state == "leader_board_last_question") return babel->GetText("And the winner of this round ....");
    if (state == "reward") return babel->GetText("{0} wins!", room.winner_name);
    return {};
}

std::string ProgressManager::WaitingFor(int players) const {
    if (players <= 0) return {};
    if (players == 1) return babel->GetText("Waiting for 1 player to give answer");
    return babel->GetText("Waiting for {0} players to give answer", players);
}

}  // namespace Kelmo::App::LiveBattle
