#include "home/notifications/notification_message.h"
#include "core/signals/notification_signals.h"
#include "engine/scene/setting.h"
#include "ui/images/icon_color.h"

namespace Kelmo {

DESCRIBE(NotificationMessage,
    property<&T::scroller, &T::colors>(),
    child<&T::stateImage>("icon"),
    child<&T::messageText>("message"))

void NotificationMessage::ApplyModel(const NotificationMessageUIModel& model) {
    messageText->text = model.message;
    stateImage->sprite = model.sprite;
    stateImage->color = IconColor(model.sprite, (*colors)[EKelmoColor::MagicPinkPrimary]);
    scroller->StopMovement();
    scroller->movementType = MovementType::Elastic;  // back into its place, if it was pushed away
    animateable = true;
}

void NotificationMessage::OnClick(Pointer& pointer) {
    if (pointer.id <= 0) bus->Publish(NotificationSignals::cmd_NotificationMessage_Tapped);
}

void NotificationMessage::OnBeginDrag(Pointer& pointer) {
    animateable = false;
    beginScrollYPos = pointer.position.y;
}

void NotificationMessage::OnEndDrag(Pointer& pointer) {
    constexpr float scrollReactDelta = -50;
    animateable = beginScrollYPos - pointer.position.y >= scrollReactDelta;
    if (animateable) return;
    scroller->movementType = MovementType::Unrestricted;
    scroller->velocity = {0, 1000};
    Start(CloseSoon());
}

Routine NotificationMessage::CloseSoon() {
    co_await Seconds(2);
    bus->Publish(NotificationSignals::cmd_PopUpMessage_Close);
}

}  // namespace Kelmo
