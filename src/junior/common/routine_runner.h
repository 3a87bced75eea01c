// The host for routines of what is neither a component nor a service. They outlive the scene that started them.
#pragma once

#include "junior/common/service.h"

namespace Kelmo::Junior {

class RoutineRunner : public Service {
public:
    using Service::Service;
    using Service::Start;

    static RoutineRunner& Instance(Stage& stage) { return Junior::Use<RoutineRunner>(stage); }
};

}  // namespace Kelmo::Junior
