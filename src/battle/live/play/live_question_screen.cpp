#include "battle/live/play/live_question_screen.h"

#include "battle/live/room/live_battle_api.h"
#include "battle/live/room/live_signals.h"
#include "core/signals/battle_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::LiveBattle {

DESCRIBE(LiveBattleQuestionScreen,
    inject<&T::playlist>(playlistName),
    inject<&T::room, &T::babel>(),
    child<&T::header>("roomHeader"), child<&T::workflow>("screenWorkflow"),
    applies<&T::ApplyModel>())

LiveBattle_TimeBarModel TimeToAnswer(const RoomModel& room) {
    return {room.seconds_left, room.total_seconds, SignalsLiveBattle::cmd_Answer_Time_Up,
            SignalsLiveBattle::cmd_Answer_Time_3SecRemaining};
}

void LiveBattleQuestionScreen::ApplyModel(const Ref<LiveBattleQuestionModel>&) {
    workflow->SetCoinTravelAnimation(false);
    workflow->SetAudioFeedback(false);
    bus->Publish(BattleSignals::cmd_mission_livebattle_on_questionWorkflow_is_built);  // which moves the playlist
    header->ApplyModel({babel->GetText("Question {0}", playlist->QuestionIndex() + 1),
                        SignalsLiveBattle::cmd_LiveBattle_LeaveQuestionModal_Open});
    LiveBattle_TimeBarModel timer = TimeToAnswer(*room);
    timer.shouldReactTo3SecLeft = true;
    bus->Publish(TimeBarSignals::cmd_ApplyModel, timer);
}

}  // namespace Kelmo::App::LiveBattle
