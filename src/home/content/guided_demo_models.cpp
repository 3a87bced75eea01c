#include "home/content/guided_demo_models.h"
#include "engine/objects/json.h"

namespace Kelmo::App::Mission {

DESCRIBE(GuidedDemoButtonModel, extends<RouteModel>(), json<&T::button_text, &T::image_url, &T::skin_code, &T::order>())
DESCRIBE(GuidedDemoStepModel, json<&T::image_url, &T::title, &T::description, &T::routes>())
DESCRIBE(GuidedDemoExplanationModel, extends<GuidedDemoStepModel>(), tells<&T::ProvideSpec>())
DESCRIBE(GuidedDemoListModel, extends<GuidedDemoStepModel>(), tells<&T::ProvideSpec>())
DESCRIBE(GuidedDemoEndOfScreenCakeModel, extends<GuidedDemoStepModel>(), tells<&T::ProvideSpec>())
DESCRIBE(DemoParentExplanationScreenModel, json<&T::image_url_mobile, &T::title, &T::text>(), tells<&T::ProvideSpec>())

}  // namespace Kelmo::App::Mission
