// Keeps the flat side of its node turned to the main camera of its world.
#pragma once

#include "engine/scene/component.h"

namespace Engine {

class Billboard : public Component {
    DESCRIBED
    void OnLateUpdate(float) override;

    bool staysUpright = false;  // turns about y alone, as a tree does
};

}  // namespace Engine
