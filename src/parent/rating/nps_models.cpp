#include "parent/rating/nps_models.h"

namespace Kelmo {

DESCRIBE(NPSActions, json<&T::modal_seen, &T::response, &T::no_response>())
DESCRIBE(NPSModal, json<&T::rating_text>())
DESCRIBE(NPSActionModel, json<&T::actions, &T::modal>(), tells<&T::ProvideSpec>())
DESCRIBE(NPSResponseModel, json<&T::next_step>())

}  // namespace Kelmo
