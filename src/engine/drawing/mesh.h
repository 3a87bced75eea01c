// Triangles on their way from a graphic to the painter.
#pragma once

#include "engine/drawing/painter.h"

namespace Engine {

// Three vertices a triangle. A rectangle has six: lower left, upper left, upper right, upper right, lower right,
// lower left.
using Mesh = std::vector<Vertex>;

void AddRectangle(Mesh&, const Rect& place, const Rect& uv, Rgba color);

// Gives each edge where the shape ends, or changes its colour, a ramp as wide as a pixel, so that slanted edges
// look smooth. `pixel` is its size in the mesh's own units.
void SmoothEdges(Mesh&, float pixel);

}  // namespace Engine
