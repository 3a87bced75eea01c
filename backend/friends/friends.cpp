#include "backend/friends/friends.h"
#include "backend/accounts/accounts.h"
#include "backend/friends/friendships.h"
#include "backend/friends/pupils.h"
#include "backend/home/home.h"
#include "backend/school/folding.h"
#include "backend/server/visit.h"
#include "engine/objects/unicode.h"

namespace Backend {

namespace {

// Other children as one child sees them, group by group.
class Groups {
public:
    Groups(Visit& visit, const Account& viewer)
        : visit(visit), titles(visit.SchoolOf(viewer).classroom.at("titles")), pupils(PupilsAround(visit, viewer)),
          friendships(FriendshipsOf(visit, viewer)) {}

    void Add(Json& page, const std::string& key, const std::function<bool(const Pupil&, Friendship)>& belongs) {
        Json users = Json::array();
        for (const Pupil& pupil : pupils)
            if (belongs(pupil, friendships[pupil.id])) users.push_back(NodeOf(pupil, friendships[pupil.id]));
        page[key] = {{"title", titles.at(key)}, {"users", users}};
    }

private:
    Json NodeOf(const Pupil& pupil, Friendship friendship) const {
        static constexpr const char* statuses[] = {"no_friend", "requested", "received", "confirmed"};
        return {{"id", pupil.id},
                {"username", pupil.username},
                {"first_name", pupil.name},
                {"school_name", pupil.schoolName},
                {"education_class_name", pupil.gradeTitle},
                {"avatar_url", visit.Portrait(pupil.avatar)},
                {"avatar_3d_name", visit.school->FigureOfAvatar(pupil.avatar)},
                {"is_friend", friendship == Friendship::Confirmed},
                {"status", statuses[int(friendship)]}};
    }

    Visit& visit;
    const Json& titles;
    const std::vector<Pupil> pupils;
    std::map<int, Friendship> friendships;
};

}  // namespace

static Json PageOf(Visit& visit, const Account& viewer) {
    Json page = {{"type", "FriendsPage"},
                 {"search_friends", Action("/v3/friends/search")},
                 {"send_invite", Action("/v3/friends/invite")},
                 {"accept_invite", Action("/v3/friends/accept")},
                 {"reject_invite", Action("/v3/friends/reject")},
                 {"revoke_invite", Action("/v3/friends/revoke")},
                 {"remove_friend", Action("/v3/friends/remove")}};
    const auto whoAre = [](Friendship wanted) { return [=](const Pupil&, Friendship it) { return it == wanted; }; };
    const auto othersOf = [](Circle circle) {
        return [=](const Pupil& pupil, Friendship it) { return it == Friendship::None && pupil.circle == circle; };
    };
    Groups groups(visit, viewer);
    groups.Add(page, "received_invitations", whoAre(Friendship::Received));
    groups.Add(page, "sent_invitations", whoAre(Friendship::Requested));
    groups.Add(page, "confirmed_friends", whoAre(Friendship::Confirmed));
    groups.Add(page, "suggested_education_class_friends", othersOf(Circle::Class));
    groups.Add(page, "suggested_school_friends", othersOf(Circle::School));
    return page;
}

static Reply NotForGuests() { return Refuse(403, "no_username", "Only children with a user name can have friends."); }

static Reply Page(Visit& visit) {
    return CanHaveFriends(visit.account) ? Give(PageOf(visit, visit.account)) : NotForGuests();
}

// Strangers cannot be browsed: who wants one has to know its whole user name.
static bool IsFound(const Pupil& pupil, const std::string& typed) {
    if (pupil.circle == Circle::Elsewhere) return Engine::EqualIgnoringCase(pupil.username, typed);
    return !typed.empty() && Folded(pupil.name + " " + pupil.username).find(Folded(typed)) != std::string::npos;
}

static Reply Search(Visit& visit) {
    if (!CanHaveFriends(visit.account)) return NotForGuests();
    const std::string typed(Engine::Trim(visit.form["q"]));
    const auto foundIn = [&](Circle circle) {
        return [&, circle](const Pupil& pupil, Friendship) { return pupil.circle == circle && IsFound(pupil, typed); };
    };
    Json found = {{"type", "FriendSearchResult"}};
    Groups groups(visit, visit.account);
    groups.Add(found, "education_class_search_results", foundIn(Circle::Class));
    groups.Add(found, "school_search_results", foundIn(Circle::School));
    groups.Add(found, "other_search_results", foundIn(Circle::Elsewhere));
    for (const Json& stranger : found["other_search_results"]["users"])
        visit.database.Run("INSERT OR IGNORE INTO stranger_found VALUES (?, ?)",
                           {visit.account.id, stranger.at("id").get<int>()});
    return Give(found);
}

// Else whoever counts through the ids would reach every child, and learn its name.
static bool Knows(Visit& visit, const Pupil& other) {
    if (other.circle != Circle::Elsewhere || FriendshipsOf(visit, visit.account).contains(other.id)) return true;
    return !visit.database.Run("SELECT 1 FROM stranger_found WHERE seeker = ? AND stranger = ?",
                               {visit.account.id, other.id}).empty();
}

static Reply GivePageAgain(Visit& visit) {
    visit.SendAhead("/v3/friends", PageOf(visit, visit.account));
    return Give({{"ok", 1}});
}

static Reply Act(Visit& visit) {
    if (!CanHaveFriends(visit.account)) return NotForGuests();
    const auto other = FindPupil(visit, visit.account, std::atoi(visit.form["friend_user_id"].c_str()));
    const std::string action = visit.Name();
    if (!other || !Knows(visit, *other))  // else than by an invitation, perhaps, that has just been taken back
        return action == "accept" ? GivePageAgain(visit) : Refuse(404, "not_found", "There is no such child.");
    if (action == "invite") Invite(visit, *other);
    else if (action == "accept") Accept(visit, *other);
    else if (action == "reject") Part(visit, *other, Friendship::Received);
    else if (action == "revoke") Part(visit, *other, Friendship::Requested);
    else if (action == "remove") Part(visit, *other, Friendship::Confirmed);
    else return Refuse(404, "not_found", "There is no such action.");

    if (!other->madeUp) visit.PushAhead(other->id, "/v3/friends", PageOf(visit, FindAccount(visit, other->id).value()));
    return GivePageAgain(visit);
}

static void AddTab(Visit& visit, const TabsAsked& asked) {
    if (CanHaveFriends(visit.account)) asked.tabs[30] = "friends";
}

Feature FriendsFeature() {
    return {.name = "friends",
            .steps = {"CREATE TABLE friendship (asker INTEGER, asked INTEGER, is_confirmed INTEGER, "
                      "PRIMARY KEY (asker, asked))",
                      "CREATE TABLE introduced (account INTEGER PRIMARY KEY)",
                      "CREATE TABLE stranger_found (seeker INTEGER, stranger INTEGER, PRIMARY KEY (seeker, stranger))",
                      "DROP TABLE introduced"},
            .addresses = {{"GET", "/v3/friends", For::User, Page},
                          {"GET", "/v3/friends/search", For::User, Search},
                          {"POST", "/v3/friends/*", For::User, Act}},
            .listeners = {AddTab, MeetMadeUpChildren, InviteByCode, AddSender, ForgetFriendships}};
}

}  // namespace Backend
