#include "mission/endscreen/peeking_mascot.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(PeekingMascot, property<&T::ears, &T::deepest>())

}  // namespace Kelmo::App::Mission
