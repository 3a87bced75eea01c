// The avatars of content/avatars.json. Those of the collection are free from their level on; a child owns one of the
// shop when its wallet has been charged for it.
#pragma once

#include "backend/accounts/wallet.h"
#include "backend/inbox/inbox.h"
#include "backend/server/visit.h"

namespace Backend {

Reply AvatarsForSale(Visit&);
Reply BuyAvatar(Visit&);
Reply WearAvatar(Visit&);
void SendAvatars(Visit&);  // those for sale, and the child's own

void TellOfNewAvatars(Visit&, const Paid&);
void AddNewAvatars(Visit&, const MessageShown&);

}  // namespace Backend
