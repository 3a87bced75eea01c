#include "engine/drawing/mesh.h"

namespace Engine {

void AddRectangle(Mesh& mesh, const Rect& place, const Rect& uv, Rgba color) {
    const Vertex lowerLeft{place.min, uv.min, color}, upperRight{place.max, uv.max, color};
    const Vertex upperLeft{{place.min.x, place.max.y}, {uv.min.x, uv.max.y}, color};
    const Vertex lowerRight{{place.max.x, place.min.y}, {uv.max.x, uv.min.y}, color};
    mesh.insert(mesh.end(), {lowerLeft, upperLeft, upperRight, upperRight, lowerRight, lowerLeft});
}

}  // namespace Engine
