#include "junior/travel/custom_world_loader.h"
#include "core/platform/platform.h"
#include "engine/scene/setting.h"
#include "junior/travel/world_api_controller.h"

namespace Kelmo::Junior {

DESCRIBE(CustomWorldLoader, extends<Component>(), property<&T::resource>("json"))

void CustomWorldLoader::OnStarted() {
    const Ref<WorldModel> world = Make<WorldModel>();
    node->stage.Shared<Platform>().resources->Fill(*world, resource);
    Use<WorldApiController>().SetWorldModel(world);
}

}  // namespace Kelmo::Junior
