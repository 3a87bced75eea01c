// Base of the screens in a room, which only a dialog leads out of.
#pragma once

#include "navigation/screen_interfaces.h"

namespace Kelmo::App::LiveBattle {

class LiveScreen : public RouteScreen, public IScreenBack {
    bool IsBackDisabled() const final { return true; }
};

// Subjects lean a little, each its own way.
void Lean(Node&);

}  // namespace Kelmo::App::LiveBattle
