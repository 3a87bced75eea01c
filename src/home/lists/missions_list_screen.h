// The page of one mission.
#pragma once

#include "home/lists/mission_panel.h"
#include "home/lists/page_header.h"
#include "navigation/screen_interfaces.h"

namespace Kelmo::App::Mission {

// Those of a themed home, on which the mission may stand.
void RefreshThemes(const MissionTrainerModel& played, IDataManager&, const Ref<Bus>&);

class MissionsListScreen : public RouteScreen, public IRefresh {
    DESCRIBED
public:
    void PreloadModel(const Ref<MissionTrainerModel>&);
    void ApplyModel(const Ref<MissionTrainerModel>&);
    void Refresh() override;

private:
    void OnEnabled() override;
    void RefreshMissionBar(const Ref<MissionTrainerModel>&);

    Ref<IDataManager> dataManager;
    Ref<PageHeader> header;
    Ref<MissionPanel> panel;
    Ref<MissionTrainerModel> trainer;
};

}  // namespace Kelmo::App::Mission
