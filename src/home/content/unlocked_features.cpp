#include "home/content/unlocked_features.h"
#include "engine/objects/json.h"

namespace Kelmo::App::Mission {

DESCRIBE(FeatureUnlockedModel, json<&T::image_url, &T::title>())
DESCRIBE(UnlockedFeatures, json<&T::features>(), tells<&T::ProvideSpec>())

}  // namespace Kelmo::App::Mission
