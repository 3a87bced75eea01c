#include "account/users/extra_features.h"

namespace Kelmo {

DESCRIBE(ExtraFeatures, singleton(), json<&T::feature_custom_keyboard>(), tells<&T::ProvideSpec>())

}  // namespace Kelmo
