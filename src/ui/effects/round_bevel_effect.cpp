/*
 * Turns the picture into a tile with rounded corners whose face is raised, sunk or ringed by a
 * rim. Cutting the corners comes first, since the edge, the hole and the shadow follow the slices
 * it leaves. A change of distance also goes to the layout group of the node and moves the child,
 * so that the content stays on the face.
 */
#include "ui/effects/round_bevel_effect.h"
#include "engine/canvas/fitters.h"
#include "engine/drawing/color_table.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(RoundBevelEffect, extends<IRoundEffect>(),
    property<&T::child, &T::skipPositionUpdate, &T::roundLeft, &T::roundRight>(),
    property<&T::carveColor, &T::bevelColor, &T::bevelDistance, &T::rim>())

void RoundBevelEffect::SetBevelDistance(float distance) {
    bevelDistance = distance;
    if (!layoutGroupButtonBevel) layoutGroupButtonBevel = node->Get<LayoutGroupButtonBevel>();
    if (layoutGroupButtonBevel) layoutGroupButtonBevel->SetBevelDistance(distance);
    if (child && !skipPositionUpdate) child->position = {0, distance};
    MarkDirty();
}

// As high as what it carries, where that has a height of its own.
void RoundBevelEffect::FitNode(Axis axis) {
    if (axis != &Vec2::y || !child || !child->Get<SizeFitter>()) return;
    node->preferred.y = child->PreferredLength(axis);
    node->SetLength(axis, node->preferred.y);
}

void RoundBevelEffect::Reshape(Mesh& mesh) {
    if (bevelDistance == 0 && rim > 0) return AddRim(mesh);
    RoundCorners(mesh, radius, divisions, Corners());
    // On a raised face the bands of the edge start here, and the shadow hangs from them.
    const std::size_t edge = mesh.size();
    RaiseFace(mesh, bevelDistance, node->rect.Size().y, {bevelColor, carveColor});
    if (bevelDistance > 0 && shadow > 0)  // the face lifts it out of the ground
        AddBandsBelow(mesh, edge, mesh.size(), std::min(shadow, bevelDistance), flatShadow);
}

// Corners are cut from the last rectangle alone, so the face joins the mesh only after the rim is
// cut.
void RoundBevelEffect::AddRim(Mesh& mesh) const {
    std::array<Vertex, rectangleSize> face;
    std::copy(mesh.begin(), mesh.begin() + rectangleSize, face.begin());
    for (Vertex& vertex : mesh) vertex.color = bevelColor;
    RoundCorners(mesh, radius, divisions, Corners());

    constexpr Vec2 inwards[] = {{1, 1}, {1, -1}, {-1, -1}, {-1, -1}, {-1, 1}, {1, 1}};
    for (std::size_t i = 0; i < rectangleSize; ++i) face[i].position = face[i].position + inwards[i] * rim;
    mesh.insert(mesh.end(), face.begin(), face.end());
    // Both arcs keep one centre: radius 48 with rim 7 leaves 41.
    RoundCorners(mesh, std::max(radius - rim, 0.0f), divisions, Corners());
}

}  // namespace Kelmo
