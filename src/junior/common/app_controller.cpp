#include "junior/common/app_controller.h"
#include "core/platform/unified_event_system.h"

namespace Kelmo::Junior {

void AppController::OnLoaded() {
    OnToggleInput.Add(*this, [this](bool enabled) { stage.Shared<UnifiedEventSystem>().ToggleEventSystem(enabled); });
}

}  // namespace Kelmo::Junior
