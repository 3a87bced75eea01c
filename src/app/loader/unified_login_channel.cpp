#include "app/loader/unified_login_channel.h"

namespace Kelmo {

DESCRIBE(UnifiedLoginChannel)

}  // namespace Kelmo
