#include "ui/effects/random_rotation.h"
#include "engine/objects/random.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(RandomRotation, extends<MeshEffect>(), property<&T::range>())
DESCRIBE(PanelRandomRotation, property<&T::randomRange>())

void RandomRotation::Reshape(Mesh& mesh) {
    const Transform turn = Transform::Of({}, {0, 0, Random::Between(-range / 2, range / 2)}, {1, 1, 1});
    for (Vertex& vertex : mesh) vertex.position = turn * vertex.position;
}

void PanelRandomRotation::OnCreated() {
    const float side = Random::Below(2) == 0 ? 1.0f : -1.0f;
    appliedRotation = {0, 0, side * Random::Between(randomRange.x, randomRange.y)};
    node->rotation = node->rotation + appliedRotation;
}

void PanelRandomRotation::SetCurrentRotation(Vec3 rotation) {
    appliedRotation = rotation;
    node->rotation = rotation;
}

}  // namespace Kelmo
