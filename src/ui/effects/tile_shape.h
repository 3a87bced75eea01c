// What the effects on tiles are made of. All of these work on meshes of rectangles that stand side by side.
#pragma once

#include "core/engine.h"
#include "engine/drawing/mesh.h"

namespace Kelmo {

struct RoundedCorners {
    bool bottomLeft = true, topLeft = true, topRight = true, bottomRight = true;
};

constexpr std::size_t rectangleSize = 6;  // in vertices
constexpr Rgba flatShadow{0x0B, 0x25, 0x45, 33};

// Cuts the last rectangle into 2 * divisions + 2 upright slices, the outer ones shorter than the inner ones.
void RoundCorners(Mesh&, float radius, int divisions, RoundedCorners = {});

// Hangs a band of this depth under each rectangle from the first to the last one, which follows their outline.
void AddBandsBelow(Mesh&, std::size_t first, std::size_t last, float depth, Rgba color);

// Moves the face up and shows the edge under it, or lets it sink and shows the hole above it. `height` is that of
// the whole tile.
struct BevelColors {
    Rgba edge, hole;
};
void RaiseFace(Mesh&, float distance, float height, BevelColors);

}  // namespace Kelmo
