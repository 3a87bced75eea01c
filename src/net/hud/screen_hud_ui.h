// What the models of the HUD expect of its view.
#pragma once

#include "core/engine.h"
#include "engine/objects/event.h"
#include "engine/objects/json.h"

namespace Kelmo {

class IScreenHUD_UI {
public:
    virtual ~IScreenHUD_UI() = default;

    // Whether the error dialog offers its first button, "Stop", and its second one, "Retry".
    virtual void SetIsFirstEnabled(bool) = 0;
    virtual void SetIsSecondEnabled(bool) = 0;

    // Between the two nothing can be touched.
    virtual void StartTransition() = 0;
    virtual void EndTransition() = 0;

    virtual void ChangeToErrored(int resCode, const Json& resObject) = 0;
    virtual void ChangeToErroredCancel() = 0;
    virtual void ShowError(const std::string& message, const std::string& first_command,
                           const std::string& second_command) = 0;

    Event<> Retry;
    Event<> Done;  // the spinner has gone
    Event<> Abort;
};

}  // namespace Kelmo
