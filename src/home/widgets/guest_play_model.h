// What the server offers to those who try out the app without an account.
#pragma once

#include "navigation/route.h"
#include "net/data/data_spec.h"

namespace Kelmo {

class GuestPlayModel : public Object {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("GuestPlay"); }

    std::vector<Ref<RouteModel>> parent_banner;  // to the goals and the report of the parent functions
};

}  // namespace Kelmo
