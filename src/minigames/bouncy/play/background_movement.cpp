#include "minigames/bouncy/play/background_movement.h"

#include "core/utilities/extensions.h"
#include "engine/objects/describe.h"
#include "engine/scene/setting.h"

namespace Kelmo::BouncySums {

DESCRIBE(BouncySumsBackgroundMovement,
    child<&T::background>("sea"),
    child<&T::startLayoutPoint>("start_view"),
    child<&T::gameplayLayoutPoint>("game_view"),
    child<&T::endLayoutPoint>("end_view"))

void BouncySumsBackgroundMovement::OnCreated() {
    originalBackgroundPosition = background->position;
    shownPoint = startLayoutPoint;
}

// The markers move when the device is turned.
void BouncySumsBackgroundMovement::OnLateUpdate(float) {
    if (backgroundMovement) return;
    background->position = PositionFor(*shownPoint);
    background->scale = ScaleFor(*shownPoint);
}

Sequence& BouncySumsBackgroundMovement::TransitionBackgroundTo(Node& point, float seconds) {
    shownPoint = point;
    SafeKill(backgroundMovement);
    backgroundMovement = Animate()
        .Append(To<&Node::position>(*background, PositionFor(point), seconds, ease::OutQuart))
        .Join(To<&Node::scale>(*background, ScaleFor(point), seconds, ease::OutQuart));
    return *backgroundMovement;
}

}  // namespace Kelmo::BouncySums
