// The switch for all touches, on worlds and on what lies over them.
#pragma once

#include "junior/common/service.h"

namespace Kelmo::Junior {

class AppController : public Service {
public:
    using Service::Service;

    void ToggleEventSystem(bool enabled) { OnToggleInput(enabled); }
    void EnableEventSystem() { ToggleEventSystem(true); }
    void DisableEventSystem() { ToggleEventSystem(false); }

    Event<bool> OnToggleInput;

private:
    void OnLoaded() override;
};

}  // namespace Kelmo::Junior
