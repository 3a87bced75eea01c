#include "navigation/drift.h"
#include "engine/drawing/painter.h"
#include "engine/scene/stage.h"

#include <cmath>

namespace Kelmo {

DESCRIBE(Drift, extends<Component>())

static constexpr float duration = 0.2f;

void Drift::Begin(From side) {
    from = side;
    secondsLeft = duration;
}

void Drift::Begin(const Node& page, From side) {
    if (const Ref<Drift> drift = page.GetBelow<Drift>()) drift->Begin(side);
}

void Drift::OnUpdate(float seconds) {
    const bool isTouched = std::ranges::any_of(node->stage.pointers.All(), &Pointer::wentDown);
    secondsLeft = isTouched ? 0 : std::max(secondsLeft - seconds, 0.0f);
}

// It can be seen from the first frame on, so that the page does not flash.
void Drift::BeginDrawing(Painter& painter) {
    constexpr float leastAlpha = 0.4f;
    painter.PushAlpha(std::min(leastAlpha + 2 * (1 - secondsLeft / duration), 1.0f));
    pointsBefore = painter.frame.points.size();
}

void Drift::EndDrawing(Painter& painter) {
    painter.PopAlpha();
    if (secondsLeft == 0) return;
    constexpr float way = 144;
    const float left = std::pow(secondsLeft / duration, 3.0f);  // slower and slower
    const float pixels = static_cast<float>(from) * way * left * painter.PixelsPerUnit({});
    for (std::size_t i = pointsBefore; i < painter.frame.points.size(); ++i) painter.frame.points[i].pixel.x += pixels;
}

}  // namespace Kelmo
