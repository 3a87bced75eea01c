#include "minigames/trainer/game_canvas.h"

#include "engine/canvas/groups.h"
#include "engine/objects/describe.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "ui/layout/device_scale.h"

namespace Kelmo {

DESCRIBE(GameCanvas, property<&T::upright, &T::sideways>())
DESCRIBE(ShownWhole, property<&T::light>())

static bool LiesSideways(const Stage& stage) { return stage.screen.pixels.x > stage.screen.pixels.y; }

void GameCanvas::OnUpdate(float) {
    const Vec2 times = node->Parent()->RealSize() / (LiesSideways(node->stage) ? sideways : upright);
    if (const float scale = std::min(times.x, times.y); scale > 0) DeviceScale::Enlarge(*node, scale);
}

void ShownWhole::OnEnabled() {
    node->Get<CanvasGroup>()->alpha = 0;
    frames = 0;
    since = node->stage.clock.real;
    isShown = false;
}

// The first frames only ask for the pictures.
void ShownWhole::OnUpdate(float) {
    constexpr double soon = 0.4, patience = 10;
    if (isShown) return;
    const double waited = node->stage.clock.real - since;
    isShown = (++frames > 2 && !node->stage.workers.AreBusy()) || waited > patience;
    light->SetActive(!isShown && waited > soon);
    if (!isShown) return;
    Animate(EndsWhen::SwitchedOff).Append(To<&CanvasGroup::alpha>(*node->Get<CanvasGroup>(), 1, 0.2f));
}

}  // namespace Kelmo
