#include "engine/world/billboard.h"
#include "engine/scene/setting.h"
#include "engine/world/world.h"

namespace Engine {

DESCRIBE(Billboard, extends<Component>(), property<&T::staysUpright>())

void Billboard::OnLateUpdate(float) {
    const Ref<World> world = World::Of(*node);
    const Ref<WorldCamera> camera = world ? world->MainCamera() : nullptr;
    if (!camera) return;
    const Node& eye = *camera->node;
    node->SetStageRotation(staysUpright ? Quaternion::Looking(eye.Forward() * Vec3{1, 0, 1}) : eye.StageRotation());
}

}  // namespace Engine
