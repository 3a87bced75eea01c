/*
 * Pushes the player's level and progress into the icon and the bar; enabling, new player data and
 * a switch of segment all lead to the same full refresh.
 */
#include "home/xp/xp_bar.h"
#include "core/signals/segmentation_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::XPSystem {

DESCRIBE(XPBar,
    inject<&T::playerData, &T::segmentation>(),
    property<&T::skinModel, &T::colorSet>(),
    child<&T::icon>("XPIcon"),
    child<&T::bar>("ProgressBar"),
    on<&T::ApplyModel>(SegmentationSignals::cmd_Switch),
    on<&T::PlayerDataUpdated>(HomeSignals::cmd_playerdata_updated))

void XPBar::ApplyModel() {
    if (!playerData) return;
    icon->ApplyModel({.level = std::to_string(playerData->xp_level)});
    const ColorSegment* const track = Find(colorSet, segmentation->GetCurrentSegmentation());
    // Kept within 0 and 1, whatever the totals give.
    const float progress = std::clamp(playerData->NextLevelProgress(), 0.0f, 1.0f);
    // A segment without a colour of its own gets a default Color.
    bar->ApplyModel({.progress = progress}, track ? track->Color() : Color(), (*skinModel)[ESkinColor::Light]);
}

}  // namespace Kelmo::App::XPSystem
