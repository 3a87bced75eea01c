// Keeps Kelmo on the screen while the list moves up: he ducks behind his card and looks over it.
#pragma once

#include "core/engine.h"
#include "engine/scene/stage.h"

namespace Kelmo::App::Mission {

class PeekingMascot : public Component {
    DESCRIBED
    void OnLateUpdate(float) override {
        const Vec2 upperEdge{0, node->stage.Root().Bounds().max.y};
        const float room = (node->Parent()->ToStage().Inverse() * upperEdge).y;
        node->position.y = -std::clamp(ears - room, 0.0f, deepest);
    }

    float ears = 0;  // how high their tips are
    float deepest = 0;
};

}  // namespace Kelmo::App::Mission
