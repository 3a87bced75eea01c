// The switch for all touches, on worlds and on what lies over them, and the one that keeps the screen awake.
#pragma once

#include "junior/common/service.h"

namespace Kelmo::Junior {

class AppController : public Service {
public:
    using Service::Service;

    void ToggleEventSystem(bool enabled) { OnToggleInput(enabled); }
    void EnableEventSystem() { ToggleEventSystem(true); }
    void DisableEventSystem() { ToggleEventSystem(false); }

    void KeepScreenAwake(bool);  // for as long as the edition runs: who listens does not touch it

    Event<bool> OnToggleInput;

private:
    void OnLoaded() override;

    bool keepsScreenAwake = false;
};

}  // namespace Kelmo::Junior
