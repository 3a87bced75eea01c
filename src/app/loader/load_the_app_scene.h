// Opens the main edition in place of every other scene.
#pragma once

#include "core/behaviour_v2.h"

namespace Kelmo {

class LoadTheAppScene : public Component {
    DESCRIBED
public:
    void LoadKelmoOriginal();
};

}  // namespace Kelmo
