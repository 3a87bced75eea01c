#include "home/notifications/notification_message_container.h"
#include "core/audio/audio_signals.h"
#include "core/signals/notification_signals.h"
#include "core/signals/user_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(NotificationMessageContainer,
    child<&T::pushMessage>("pushMessage"),
    action<&T::TimeOutClose, &T::DestroyMe>(),
    on<&T::Open>(NotificationSignals::cmd_PopUpMessage_Show),
    on<&T::Close>(NotificationSignals::cmd_PopUpMessage_Close),
    on<&T::WhenCurrentUserChanged>(UserSignals::model_CurrentUserChanged))

void NotificationMessageContainer::Open(const Ref<NotificationMessageUIModel>& model) {
    pushMessage->node->SetActive(true);
    pushMessage->ApplyModel(*model);
    if (!model->audioSignal.empty()) bus->Publish(AudioSignals::cmd_Sfx_Play, model->audioSignal);
    animator->ClearTrigger("Disappear");  // of the toast before
    animator->SetTrigger("Appear");
    if (currentUser && !currentUser->is_guest_account) bus->Publish("cmd://friends/update");
}

void NotificationMessageContainer::TimeOutClose() {
    if (pushMessage->IsAnimateable()) Close();
    bus->Publish(NotificationSignals::cmd_NotificationMessage_Hide);
}

void NotificationMessageContainer::DestroyMe() {
    pushMessage->node->SetActive(false);
    bus->Publish(NotificationSignals::cmd_NotificationMessage_Done);
}

}  // namespace Kelmo
