/*
 * Measures the box around a mesh and scales its vertices about the middle of that box, which ends
 * up at the origin.
 */
#include "ui/layout/fit_to_viewport_effect.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(FitToViewportEffect, extends<Component>(), property<&T::viewport, &T::mode, &T::padding>())

void FitToViewportEffect::Reshape(Mesh& mesh) {
    Rect bounds{{INFINITY, INFINITY}, {-INFINITY, -INFINITY}};
    for (const Vertex& vertex : mesh) {
        bounds.min = {std::min(bounds.min.x, vertex.position.x), std::min(bounds.min.y, vertex.position.y)};
        bounds.max = {std::max(bounds.max.x, vertex.position.x), std::max(bounds.max.y, vertex.position.y)};
    }
    const Vec2 size = bounds.Size();
    const Vec2 room = (viewport ? *viewport : *node->Parent()).rect.Size() - Vec2{padding, padding} * 2;
    // An empty mesh leaves the bounds infinite, and a flat one would divide by zero.
    if (mesh.empty() || std::min({size.x, size.y, room.x, room.y}) <= 0) return;
    const Vec2 scales = room / size;
    // A 200x100 picture in a room of 400x400 has scales of 2 and 4: Fit takes 2, Fill 4.
    const float scale = mode == FitMode::Fit ? std::min(scales.x, scales.y) : std::max(scales.x, scales.y);
    for (Vertex& vertex : mesh) vertex.position = (vertex.position - bounds.Centre()) * scale;
}

}  // namespace Kelmo
