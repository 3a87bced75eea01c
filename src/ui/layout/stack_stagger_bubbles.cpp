/*
 * Animates the minimum height of a node, one step per frame of the game clock. The bounce chains
 * two such runs, down to 0 and up to its height, each of them timeSetHeight long.
 */
#include "ui/layout/stack_stagger_bubbles.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo::App::UI {

DESCRIBE(StackStaggerItem, property<&T::TimeAnimateMoveIn, &T::TimeAnimateSelf>())
DESCRIBE(StackStaggerBubble)
DESCRIBE(StackStaggerBubbleBounce, property<&T::timeSetHeight, &T::height>())

void StackStaggerBubble::SetHeightOverSeconds(float start, float end, float timeAnimateMoveIn) {
    // The routine takes its start from the node, so this has to come first.
    node->minimum.y = start;
    Start(SetHeightOverSeconds(end, timeAnimateMoveIn));
}

Routine StackStaggerBubble::SetHeightOverSeconds(float end, float seconds) {
    const Clock& clock = node->stage.clock;
    // A negative minimum counts as 0.
    const float start = std::max(node->minimum.y, 0.0f);
    for (const double begun = clock.game; clock.game - begun < seconds;) {
        node->minimum.y = std::lerp(start, end, static_cast<float>(clock.game - begun) / seconds);
        co_await NextFrame();
    }
    // The last frame falls short of the end, and with no seconds at all the loop is skipped.
    node->minimum.y = end;
}

Routine StackStaggerBubbleBounce::Bounce() {
    co_await SetHeightOverSeconds(0, timeSetHeight);
    co_await SetHeightOverSeconds(height, timeSetHeight);
}

}  // namespace Kelmo::App::UI
