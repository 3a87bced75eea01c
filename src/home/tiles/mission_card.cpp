#include "home/tiles/mission_card.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(MissionCard,
    child<&T::label>(), child<&T::subject>(),
    child<&T::ground>("field"), child<&T::contentImage>("image"), property<&T::progressBarComponent>())

void MissionCard::SetGraphics(const MissionTrainerModel& mission) {
    ShowTitle(mission.title, longestTitle);
    subject->text = mission.subject_title;
    ground->ApplyModel(ESkinColor::Secondary, mission.skin_code);
    contentImage->ApplyModel(mission.image_url);
    ShowBar(mission);
    if (Skinner()) Skinner()->ApplyModel(mission.skin_code);  // of a plain tile
}

}  // namespace Kelmo::App::Mission
