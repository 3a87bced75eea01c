// Cards that stand askew.
#pragma once

#include "core/engine.h"
#include "engine/drawing/graphic.h"

namespace Kelmo {

// Moves each corner of the picture on its node, by a fixed way or by chance.
class SkewedEffect : public MeshEffect {
    DESCRIBED
    void Reshape(Mesh&) override;
    Vec2 OffsetOf(Vec2 corner, bool isRandom) const;

    Vec2 topLeft, topRight, bottomLeft, bottomRight;
    float range = 0;  // of chance
    bool randomTopLeft = false, randomTopRight = false, randomBottomLeft = false, randomBottomRight = false;
    bool xAxis = true, yAxis = true;
    std::vector<Ref<SkewedEffect>> childrenToOverwrite;  // stand as this one does
};

enum class SlantType { Default, TopRight, BottomLeft };

class SlantEffect : public MeshEffect {
    DESCRIBED
    void Reshape(Mesh&) override;

    SlantType slantType = SlantType::Default;
    float offset = 1;
};

// The upper edge is three times as wide as the lower one.
class Slant2Effect : public MeshEffect {
    DESCRIBED
    void Reshape(Mesh&) override;
};

}  // namespace Kelmo
