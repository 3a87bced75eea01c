// A type of route that the server knows already. There is nothing to see yet.
#pragma once

#include "navigation/screen_interfaces.h"
#include "net/data/data_spec.h"

namespace Kelmo {

class QuizPlayerModel : public Object {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("QuizPlayer"); }
};

class QuizPlayerScreen : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<QuizPlayerModel>&) {}
};

}  // namespace Kelmo
