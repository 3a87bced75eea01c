// What a child should play next, as a window into another world; or on a plain tile, what else there is.
#pragma once

#include "home/tiles/play_tile.h"
#include "ui/widgets/skinned_pictures.h"

namespace Kelmo::App::Mission {

class MissionCard : public PlayTile {
    DESCRIBED
public:
    void ShowTip(const std::string& words) { tip->text = words; }

private:
    void SetGraphics(const MissionTrainerModel&) override;

    Ref<Text> tip, subject;
    Ref<PanelImage> ground;  // of the picture
};

}  // namespace Kelmo::App::Mission
