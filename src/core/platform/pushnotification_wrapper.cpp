#include "core/platform/pushnotification_wrapper.h"

namespace Kelmo {

DESCRIBE(PushnotificationWrapper)

}  // namespace Kelmo
