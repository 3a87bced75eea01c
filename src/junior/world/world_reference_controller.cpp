/*
 * Derives a size factor from the screen's density.
 */
#include "junior/world/world_reference_controller.h"
#include "core/platform/platform.h"

namespace Kelmo::Junior {

DESCRIBE(WorldCanvas, extends<Component>())

float WorldReferenceController::DPICoefficient() const {
    const float dpi = stage.Shared<Platform>().device->facts.display.Dpi();
    // 300 dpi gives about 0.97. The floor of 150 keeps 0 out of the division.
    return std::clamp(290 / std::max(dpi, 150.0f), 0.8f, 1.2f);
}

}  // namespace Kelmo::Junior
