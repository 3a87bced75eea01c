// What the end screen tells of the mission that has just been played.
#pragma once

#include "mission/session/quiz_session_manager.h"

namespace Kelmo::App::Mission {

class MissionEndscreenModel : public Object {
    DESCRIBED
public:
    Ref<QuizModel> current_mission;
    Ref<SuggestedMission> suggested_mission;  // null when there is none
    Ref<RouteModel> guided_demo_endscreen;
    std::string level_title;
    Ref<MissionProgressState> progress;
    int xp_before = 0;  // what the child had when it began
    bool ask_for_app_review = false;
    std::string game_session_id;
    std::function<void()> button_response;  // of a preview: plays it again
};

}  // namespace Kelmo::App::Mission
