// Which children belong to which parent.
#pragma once

#include "backend/accounts/login.h"
#include "backend/accounts/passwords.h"
#include "backend/accounts/player.h"

namespace Backend {

std::vector<Account> ChildrenOf(Visit&, const Account& parent);
std::optional<Account> ParentOf(Visit&, const Account& child);
std::optional<Account> OwnChild(Visit&, const std::string& id);  // of the visit's account; never another's
void Adopt(Visit&, const Account& parent, Account& child);
void TellOfFamily(Visit&, const Account& member);  // whose app then asks anew what has changed
inline bool NeedsLogin(const Account& child) { return child.username.empty(); }

Json MeOfParent(Visit&, const Account& parent);  // with tokens of its children, as which it may log in

void AdoptReadyMadeChildren(Visit&, const Enrolled&);
void AddFamilyToMe(Visit&, const MeAsked&);
void AddChildrenToDevice(Visit&, const DeviceAsked&);  // they come in with their parent

}  // namespace Backend
