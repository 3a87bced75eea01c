#include "ui/widgets/plain_parts.h"

namespace Kelmo {

DESCRIBE(BevelDropdown)
DESCRIBE(SVGImage2, extends<Picture>())
DESCRIBE(CircleGenerator)
DESCRIBE(DimensionChangeNotifier)

}  // namespace Kelmo
