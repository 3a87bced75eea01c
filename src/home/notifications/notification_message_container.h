// Where toasts slide in and out again: notification_message.anim.
#pragma once

#include "account/users/base_user.h"
#include "engine/animation/animator.h"
#include "home/notifications/notification_message.h"

namespace Kelmo {

class NotificationMessageContainer : public BehaviourV2 {
    DESCRIBED
public:
    void Open(const Ref<NotificationMessageUIModel>&);
    void Close() { animator->SetTrigger("Disappear"); }

    // Called by the animation.
    void TimeOutClose();
    void DestroyMe();

private:
    void AfterAwake() override { animator = node->Get<Animator>(); }
    void WhenCurrentUserChanged(const Ref<BaseUser>& user) { currentUser = user; }

    Ref<Animator> animator;
    Ref<NotificationMessage> pushMessage;
    Ref<BaseUser> currentUser;
};

}  // namespace Kelmo
