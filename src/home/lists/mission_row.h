// A mission in a list, with how many of its levels are done.
#pragma once

#include "core/i18n/babel.h"
#include "home/tiles/play_tile.h"

namespace Kelmo::App::Mission {

class MissionRow : public PlayTile {
    DESCRIBED
public:
    void ShowChosen(bool);

private:
    void SetGraphics(const MissionTrainerModel&) override;
    std::string StateOf(const MissionTrainerModel&) const;

    Ref<Babel> babel;
    Ref<Text> state;
    Ref<Node> done, cards;
    Ref<Picture> next, arrow, track;
};

}  // namespace Kelmo::App::Mission
