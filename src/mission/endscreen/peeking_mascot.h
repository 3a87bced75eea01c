// Keeps Kelmo on the screen while the list moves up: he ducks behind his card and looks over it.
#pragma once

#include "core/engine.h"
#include "engine/scene/stage.h"

namespace Kelmo::App::Mission {

class PeekingMascot : public Component {
    DESCRIBED
    void OnLateUpdate(float) override {
        const float head = node->Parent()->StagePosition().y + height;
        node->position.y = -std::clamp(head - node->stage.Root().Bounds().max.y, 0.0f, deepest);
    }

    float height = 0, deepest = 0;
};

}  // namespace Kelmo::App::Mission
