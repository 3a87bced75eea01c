// The screen on which a mission is played, from the moment a child has chosen it until it leaves.
#pragma once

#include "core/timeline_manager.h"
#include "home/content/route_models.h"
#include "mission/player/mission_player.h"
#include "mission/player/mission_player_manager.h"
#include "navigation/screen_interfaces.h"
#include "navigation/screen_router.h"

namespace Kelmo::App::Mission {

// Keeps together the mission handed over by ApplyModel, its player, manager and timeline, and
// whether the screen is being left. News of progress and of the suggested mission comes in through
// handlers that only store it, so whoever needs it reads progressUpdated and suggestedMissionType
// later.
class MissionWorkflow : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<MissionWorkflowModel>&);

private:
    void AfterAwake() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    void StartMission(const Ref<QuizModel>&);
    void WhenSuggestedNextMissionTapped(const Ref<QuizModel>&);
    void MissionProgressUpdated() { progressUpdated = true; }
    void WhenSuggestedMissionChanged(const std::string& type) { suggestedMissionType = type; }
    void Back();
    void Play(const Ref<QuizModel>&);

    Ref<ITimelineManager> timeline;
    Laizy<ScreenRouter> screenRouter;
    Ref<MissionPlayer> missionPlayer;
    Ref<MissionPlayerManager> manager;
    Ref<QuizModel> missionItemModel;
    std::string suggestedMissionType;
    // One update or ten leave the same mark: this is a flag, not a count.
    bool progressUpdated = false;
    bool isLeaving = false;
};

}  // namespace Kelmo::App::Mission
