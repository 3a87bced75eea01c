#include "core/utilities/canvas_size_notifier.h"

namespace Kelmo {

DESCRIBE(CanvasSizeNotifier)

}  // namespace Kelmo
