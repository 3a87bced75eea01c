/*
 * Rounds the corners that are switched on and then hangs the flat shadow below; the bands copy the
 * lower ends of the slices, so the corners have to be cut before.
 */
#include "ui/effects/round_effect.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(IRoundEffect, extends<MeshEffect>(), property<&T::radius, &T::divisions, &T::shadow>())
DESCRIBE(RoundEffect, extends<IRoundEffect>(),
    property<&T::bottomLeft, &T::topLeft, &T::topRight, &T::bottomRight>())

void RoundEffect::SetLeftRound(bool on) {
    Change(bottomLeft, on);
    Change(topLeft, on);
}

void RoundEffect::SetRightRound(bool on) {
    Change(bottomRight, on);
    Change(topRight, on);
}

void RoundEffect::Reshape(Mesh& mesh) {
    RoundCorners(mesh, radius, divisions, {bottomLeft, topLeft, topRight, bottomRight});
    if (shadow > 0) AddBandsBelow(mesh, 0, mesh.size(), shadow, flatShadow);
}

}  // namespace Kelmo
