// What a frame looks like: triangles in drawing order, within the alpha and the clip that hold at that moment.
#pragma once

#include "engine/drawing/color.h"
#include "engine/scene/geometry.h"

#include <span>

namespace Engine {

class Texture;

struct Vertex {
    Vec2 position;  // in the node's own coordinates
    Vec2 uv;
    Color color;
};

class Painter {
public:
    virtual ~Painter() = default;

    // A texture of null is plain white.
    virtual void Triangles(const Transform& toStage, std::span<const Vertex>, const Texture*) = 0;

    // Each holds until the matching Pop.
    virtual void PushAlpha(float) = 0;
    virtual void PopAlpha() = 0;
    virtual void PushClip(const Transform& toStage, const Rect&) = 0;
    virtual void PopClip() = 0;
};

}  // namespace Engine
