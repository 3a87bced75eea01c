// A line of one thickness through points of the world, with a sprite along it or without.
#pragma once

#include "core/engine.h"
#include "engine/drawing/graphic.h"
#include "engine/drawing/sprites.h"

namespace Kelmo {

class LineRendererUI : public Graphic {
    DESCRIBED
public:
    float LineThickness = 2;  // units of the world
    Ref<Engine::Sprite> Sprite;

    void SetPoints(std::vector<Vec2> inTheWorld) { points = std::move(inTheWorld); }

private:
    Paint Build(Mesh&, float scale) override;

    std::vector<Vec2> points;
};

}  // namespace Kelmo
