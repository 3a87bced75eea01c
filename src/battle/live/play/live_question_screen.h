// One question of a round, under the room's clock.
#pragma once

#include "battle/live/header/live_header.h"
#include "battle/live/header/live_screen.h"
#include "battle/live/room/room_models.h"
#include "core/i18n/babel.h"
#include "mission/playlist/mission_playlist.h"
#include "mission/screens/question_screens_workflow.h"

namespace Kelmo::App::LiveBattle {

LiveBattle_TimeBarModel TimeToAnswer(const RoomModel&);

class LiveBattleQuestionScreen : public LiveScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<LiveBattleQuestionModel>&);

private:
    Ref<Mission::MissionPlaylist> playlist;
    Ref<RoomModel> room;
    Ref<Babel> babel;

    Ref<LiveBattle_MissionHeader> header;
    Ref<Mission::QuestionScreensWorkflow> workflow;
};

}  // namespace Kelmo::App::LiveBattle
