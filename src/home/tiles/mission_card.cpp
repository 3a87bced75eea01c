#include "home/tiles/mission_card.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(MissionCard, child<&T::tip>(), child<&T::label>(), child<&T::subject>())

void MissionCard::SetGraphics(const MissionTrainerModel& mission) {
    ShowTitle(mission.title, longestTitle);
    subject->text = mission.subject_title;
}

}  // namespace Kelmo::App::Mission
