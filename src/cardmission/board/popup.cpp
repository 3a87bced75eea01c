/*
 * Fills the bubble, puts its tip at the top or bottom edge and shows it for a while. One tween
 * lets it grow, another waits and shrinks it; both scale the parent and start together, so
 * popupDelay must be longer than the 0.75 seconds of growing.
 */
#include "cardmission/board/popup.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "ui/layout/scaling.h"

namespace Kelmo::App::CardMission {

DESCRIBE(Popup,
    child<&T::icon>(), child<&T::backgroundImage>(), child<&T::pointer>(), child<&T::label>("Label"),
    property<&T::popupDelay>())

void Popup::ApplyModel(const PopupModel& model) {
    node->scale = Evenly(1);
    backgroundImage->color = pointer->color = model.backgroundColor;
    label->text = FormatText("{0}/{1}", model.value, model.max_value);
    icon->sprite = model.sprite;
    icon->node->SetActive(bool(model.sprite));

    const bool isUp = model.pointDirection == Direction::Up;
    const Vec2 edge{0.5f, isUp ? 1.0f : 0.0f};
    Node& tip = *pointer->node->Parent();
    tip.anchors = {edge, edge};
    tip.position = {};
    tip.rotation.z = isUp ? 180 : 0;
    AnimateIn();
}

void Popup::AnimateIn() {
    // While it grows, it is left alone. If it is waiting or shrinking, it returns to full size and
    // the wait starts again; otherwise it grows from nothing.
    if (IsPlayingCheck(showTween)) return;
    Node& parent = *node->Parent();
    if (SafeKill(delayTween)) {
        parent.scale = Evenly(1);
    } else {
        parent.scale = Evenly(0);
        showTween = Animate().Append(To<&Node::scale>(parent, Evenly(1), 0.75f, ease::OutElastic));
    }
    delayTween = Animate().Wait(popupDelay).Append(To<&Node::scale>(parent, Evenly(0), 0.25f, ease::InBack));
}

}  // namespace Kelmo::App::CardMission
