// One mission as a window into another world, for when the server has a single tip.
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
