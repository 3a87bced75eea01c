#include "ui/effects/round_effect.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(RoundEffect, extends<MeshEffect>(),
    property<&T::radius, &T::divisions, &T::shadow>(),
    property<&T::bottomLeft, &T::topLeft, &T::topRight, &T::bottomRight>())

void RoundEffect::SetRadius(float value) {
    radius = value;
    MarkDirty();
}

void RoundEffect::SetDivisions(int value) {
    divisions = value;
    MarkDirty();
}

void RoundEffect::SetLeftRound(bool on) {
    topLeft = bottomLeft = on;
    MarkDirty();
}

void RoundEffect::SetRightRound(bool on) {
    topRight = bottomRight = on;
    MarkDirty();
}

void RoundEffect::SetBottomLeftRound(bool on) {
    bottomLeft = on;
    MarkDirty();
}

void RoundEffect::SetBottomRightRound(bool on) {
    bottomRight = on;
    MarkDirty();
}

void RoundEffect::Reshape(Mesh& mesh) {
    RoundCorners(mesh, radius, divisions, {bottomLeft, topLeft, topRight, bottomRight});
    if (shadow > 0) AddBandsBelow(mesh, 0, mesh.size(), shadow, flatShadow);
}

}  // namespace Kelmo
