// Who has invited whom, and who has said yes.
#pragma once

#include "backend/accounts/accounts.h"
#include "backend/friends/pupils.h"
#include "backend/inbox/inbox.h"
#include "backend/parents/referrals.h"
#include "backend/server/visit.h"

namespace Backend {

enum class Friendship { None, Requested, Received, Confirmed };  // as one of the two sees it

std::map<int, Friendship> FriendshipsOf(Visit&, const Account&);  // by the other one; without those that are none
std::vector<Pupil> FriendsOf(Visit&, const Account&);
bool CanHaveFriends(const Account&);  // nobody could find one without a user name

// Each does nothing where it does not apply, so that a request may come twice. They tell the other one.
void Invite(Visit&, const Pupil&);  // one who has invited the child itself is accepted
void Accept(Visit&, const Pupil&);
void Part(Visit&, const Pupil&, Friendship from);

void MeetMadeUpChildren(Visit&, const InboxAsked&);
void InviteByCode(Visit&, const CodeEntered&);
void AddSender(Visit&, const MessageShown&);
void ForgetFriendships(Visit&, const AccountDeleted&);

// Event: an account has a new friend. It need not be that of the visit.
struct FriendMade {
    int account, other;
};

}  // namespace Backend
