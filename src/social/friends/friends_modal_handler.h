// What a child is asked before a friendship begins or ends, and what it is told afterwards.
#pragma once

#include "core/i18n/babel.h"
#include "social/friends/friends_models.h"
#include "ui/modals/generic_modal_model.h"

namespace Kelmo::FriendsModalHandler {

Ref<GenericModalModel> PrepareModalModel(const Ref<FriendItemModel>&, Babel&);  // null for an unknown status
Ref<GenericModalModel> InvitationSent(const FriendItemModel&, Babel&);
Ref<GenericModalModel> InvitationGone(const FriendItemModel&, Babel&);  // for who accepts it too late

// Both tell of the water battle that the two could play, unless it is still locked.
Ref<GenericModalModel> NowFriends(const FriendItemModel&, Babel&, bool canBattle);
Ref<GenericModalModel> RequestAccepted(const FriendItemModel&, Babel&, bool canBattle);

}  // namespace Kelmo::FriendsModalHandler
