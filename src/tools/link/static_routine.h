// Ends a test case after a while, for code that has no component to wait on.
#pragma once

#include "engine/scene/component.h"
#include "tools/link/test_manager.h"

namespace Kelmo::TDD {

class StaticRoutine : public Component {
    DESCRIBED

public:
    static Ref<RoutineJob> DoRoutine(float delay, Ref<ITestManager>);  // on the one that was enabled last

private:
    void OnEnabled() override { instance = Ref<StaticRoutine>(*this); }

    static inline Weak<StaticRoutine> instance;
};

}  // namespace Kelmo::TDD
