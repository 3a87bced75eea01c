#include "junior/client/href.h"

namespace Kelmo::Junior {

DESCRIBE(Href, json<&T::href, &T::method, &T::data_type>())

}  // namespace Kelmo::Junior
