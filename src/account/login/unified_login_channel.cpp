#include "account/login/unified_login_channel.h"

namespace Kelmo {

DESCRIBE(UnifiedLoginChannel)

UnifiedLoginChannel& UnifiedLoginChannel::Of(Stage& stage) {
    return *stage.assets.Get<UnifiedLoginChannel>("unified_login_channel");
}

}  // namespace Kelmo
