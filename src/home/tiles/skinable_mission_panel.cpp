#include "home/tiles/skinable_mission_panel.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(SkinableMissionPanel, property<&T::skin, &T::img>())

void SkinableMissionPanel::ApplySkin(const Ref<SkinModel>& given, bool) {
    _skin = given ? given : skin;
    SetDefaultSkin();
}

}  // namespace Kelmo::App::Mission
