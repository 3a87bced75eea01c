// What a child should play next, as a window into another world; or on a plain tile, what else there is.
#pragma once

#include "home/tiles/play_tile.h"
#include "ui/widgets/skinned_pictures.h"

namespace Kelmo::App::Mission {

class MissionCard : public PlayTile {
    DESCRIBED
    void SetGraphics(const MissionTrainerModel&) override;

    Ref<Text> subject;
    Ref<PanelImage> ground;  // of the picture
};

}  // namespace Kelmo::App::Mission
