// Two helpers for the Picture of their node.
#pragma once

#include "core/engine.h"
#include "engine/drawing/picture.h"

namespace Kelmo::Junior {

// Makes it as large as a mask along the mask's longer side, and lays it over that.
class SpriteMaskFitter : public Component {
    DESCRIBED
public:
    void Fit();

private:
    void OnEnabled() override;

    Ref<Node> mask;
    bool fitOnEnable = true;
};

// Lets an animation change its sprite.
class SpriteSwapper : public Component {
    DESCRIBED
public:
    void SwapSprites(const std::string& sprite);
};

}  // namespace Kelmo::Junior
