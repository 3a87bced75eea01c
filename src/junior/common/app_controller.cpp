#include "junior/common/app_controller.h"
#include "core/platform/unified_event_system.h"
#include "engine/scene/wake_lock.h"

namespace Kelmo::Junior {

void AppController::OnLoaded() {
    OnToggleInput.Add(*this, [this](bool enabled) { stage.Shared<UnifiedEventSystem>().ToggleEventSystem(enabled); });
}

void AppController::KeepScreenAwake(bool on) {
    if (std::exchange(keepsScreenAwake, on) == on) return;
    on ? stage.Shared<WakeLock>().Acquire() : stage.Shared<WakeLock>().Release();
}

}  // namespace Kelmo::Junior
