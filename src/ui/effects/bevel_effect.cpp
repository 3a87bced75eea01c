#include "ui/effects/bevel_effect.h"
#include "engine/drawing/color_table.h"
#include "engine/scene/setting.h"
#include "ui/effects/tile_shape.h"

namespace Kelmo {

DESCRIBE(BevelEffect, extends<MeshEffect>(),
    property<&T::pressedColor, &T::bevelColorTint, &T::bevelDistance, &T::child>())

void BevelEffect::SetBevelDistance(float distance) {
    bevelDistance = distance;
    if (child) child->position = {0, distance};
    MarkDirty();
}

void BevelEffect::Reshape(Mesh& mesh) {
    RaiseFace(mesh, bevelDistance, node->size.y, {bevelColorTint, pressedColor});
}

}  // namespace Kelmo
