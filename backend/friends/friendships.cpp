#include "backend/friends/friendships.h"

namespace Backend {

static constexpr const char *invited = "invited", *accepted = "invitation accepted";

bool CanHaveFriends(const Account& account) { return !account.isParent && !account.username.empty(); }

static void Write(Visit& visit, int asker, int asked, bool isConfirmed) {
    visit.database.Run("REPLACE INTO friendship VALUES (?, ?, ?)", {asker, asked, isConfirmed});
}

static Letter LetterOf(const char* when, int sender, const std::string& username, bool isPushed = true) {
    return {.when = when, .about = std::to_string(sender), .gaps = {{"friend", username}}, .isPushed = isPushed};
}

std::map<int, Friendship> FriendshipsOf(Visit& visit, const Account& child) {
    std::map<int, Friendship> all;
    for (const Row& row : visit.database.Run("SELECT * FROM friendship WHERE ? IN (asker, asked)", {child.id})) {
        const bool hasAsked = row.Int("asker") == child.id;
        const Friendship open = hasAsked ? Friendship::Requested : Friendship::Received;
        all[row.Int(hasAsked ? "asked" : "asker")] = row.Int("is_confirmed") ? Friendship::Confirmed : open;
    }
    return all;
}

std::vector<Pupil> FriendsOf(Visit& visit, const Account& child) {
    std::vector<Pupil> friends;
    for (const auto& [id, friendship] : FriendshipsOf(visit, child))
        if (friendship == Friendship::Confirmed)
            if (const auto pupil = FindPupil(visit, child, id)) friends.push_back(*pupil);
    return friends;
}

static Friendship FriendshipWith(Visit& visit, const Pupil& other) {
    return FriendshipsOf(visit, visit.account)[other.id];
}

static void Tell(Visit& visit, const Pupil& other, const char* when) {
    if (other.madeUp) return;
    Send(visit, FindAccount(visit, other.id).value(), LetterOf(when, visit.account.id, visit.account.username));
}

static void WithdrawLetters(Visit& visit, int one, int other) {
    for (const char* when : {invited, accepted}) {
        Withdraw(visit, one, when, std::to_string(other));
        Withdraw(visit, other, when, std::to_string(one));
    }
}

void Invite(Visit& visit, const Pupil& other) {
    if (FriendshipWith(visit, other) != Friendship::None) return Accept(visit, other);
    Write(visit, visit.account.id, other.id, false);
    Tell(visit, other, invited);
}

void Accept(Visit& visit, const Pupil& other) {
    if (FriendshipWith(visit, other) != Friendship::Received) return;
    Write(visit, other.id, visit.account.id, true);
    WithdrawLetters(visit, visit.account.id, other.id);
    Tell(visit, other, accepted);
    visit.Announce(FriendMade{visit.account.id, other.id});
    if (!other.madeUp) visit.Announce(FriendMade{other.id, visit.account.id});
}

void Part(Visit& visit, const Pupil& other, Friendship from) {
    if (FriendshipWith(visit, other) != from) return;
    visit.database.Run("DELETE FROM friendship WHERE ? IN (asker, asked) AND ? IN (asker, asked)",
                       {visit.account.id, other.id});
    WithdrawLetters(visit, visit.account.id, other.id);
}

// They accept an invitation when the child comes again.
void MeetMadeUpChildren(Visit& visit, const InboxAsked&) {
    for (const auto& [id, friendship] : FriendshipsOf(visit, visit.account)) {
        const auto other = friendship == Friendship::Requested ? FindPupil(visit, visit.account, id) : std::nullopt;
        if (!other || !other->madeUp) continue;
        Write(visit, visit.account.id, id, true);
        Send(visit, visit.account, LetterOf(accepted, id, other->username, false));
    }
}

void InviteByCode(Visit& visit, const CodeEntered& entered) {
    visit.account = entered.child;  // a parent has asked, on a page without a login
    if (const auto inviter = FindPupil(visit, entered.child, entered.inviter.id)) Invite(visit, *inviter);
}

void AddSender(Visit& visit, const MessageShown& shown) {
    if (shown.when != invited && shown.when != accepted) return;
    const auto sender = FindPupil(visit, shown.reader, std::stoi(shown.about));
    if (!sender) return;
    shown.message["content"] = {{"other_user_id", sender->id},
                                {"other_user_username", sender->username},
                                {"other_user_avatar_url", visit.Portrait(sender->avatar)},
                                {"accept_invite", Action("/v3/friends/accept")},
                                {"reject_invite", Action("/v3/friends/reject")}};
}

void ForgetFriendships(Visit& visit, const AccountDeleted& account) {
    for (const Row& row :
         visit.database.Run("DELETE FROM friendship WHERE ? IN (asker, asked) RETURNING *", {account.id}))
        WithdrawLetters(visit, row.Int("asker"), row.Int("asked"));
    visit.database.Run("DELETE FROM stranger_found WHERE ? IN (seeker, stranger)", {account.id});
}

}  // namespace Backend
