#include "home/widgets/guest_play_model.h"

namespace Kelmo {

DESCRIBE(GuestPlayModel, singleton(), json<&T::parent_banner>(), tells<&T::ProvideSpec>())

}  // namespace Kelmo
