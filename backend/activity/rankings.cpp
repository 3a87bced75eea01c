#include "backend/activity/rankings.h"
#include "backend/accounts/wallet.h"
#include "backend/diary/diary.h"
#include "backend/friends/friendships.h"
#include "backend/friends/pupils.h"
#include "backend/home/home.h"
#include "backend/server/calendar.h"

#include <numeric>

namespace Backend {

static constexpr std::size_t shortList = 5, topList = 10;  // rows
static const std::string leaderboards = "/v3/activity/leaderboards/";

namespace {

struct Rank {
    Pupil pupil;
    int xp = 0;
    bool isFriend = false;
};

// Made-up children have a seventh more each day: a third of it in their favourite subject, the rest evenly.
int MadeUpXp(const Visit& visit, const Json& child, const std::string& subject) {
    const int all = child.at("xp a week").get<int>() * (WeekdayOf(visit.clock.Today()) + 1) / 7;
    if (subject == "all") return all;
    const int others = std::max(1, int(visit.school->subjects.size()) - 1);
    return child.at("favourite") == subject ? all / 3 : all * 2 / 3 / others;
}

// No stranger's child is named to another.
bool IsInClass(const Pupil& pupil) { return pupil.circle == Circle::Class || pupil.madeUp; }

// The child and its friends of any grade, or with those its whole class; the best first.
std::vector<Rank> Ranks(Visit& visit, const std::string& subject, bool amongFriends) {
    const int monday = MondayOf(visit.clock.Today());
    auto earned = subject == "all" ? XpSince(visit, TimeOf(monday)) : XpInSubject(visit, subject, monday);
    auto friendships = FriendshipsOf(visit, visit.account);
    std::vector<Rank> ranks = {{PupilOf(visit, visit.account, visit.account), earned[visit.account.id]}};
    for (const Pupil& pupil : PupilsAround(visit, visit.account)) {
        const bool isFriend = friendships[pupil.id] == Friendship::Confirmed;
        if (!isFriend && (amongFriends || !IsInClass(pupil))) continue;
        ranks.push_back({pupil, pupil.madeUp ? MadeUpXp(visit, *pupil.madeUp, subject) : earned[pupil.id], isFriend});
    }
    std::ranges::sort(ranks, {}, [](const Rank& rank) { return std::pair(-rank.xp, rank.pupil.id); });
    return ranks;
}

// The child and those next to it. Among friends, real children go before made-up ones.
std::vector<int> PlacesAroundChild(const Visit& visit, const std::vector<Rank>& ranks, bool amongFriends) {
    const auto isChild = [&](const Rank& rank) { return rank.pupil.id == visit.account.id; };
    const int own = int(std::ranges::find_if(ranks, isChild) - ranks.begin());
    std::vector<int> places(ranks.size());
    std::iota(places.begin(), places.end(), 0);
    std::ranges::sort(places, {}, [&](int place) {
        return std::tuple(amongFriends && ranks[place].pupil.madeUp, std::abs(place - own), place);
    });
    places.resize(std::min(places.size(), shortList));
    std::ranges::sort(places);
    return places;
}

Json RowOf(const Visit& visit, const std::vector<Rank>& ranks, int place) {
    const auto& [pupil, xp, isFriend] = ranks[place];
    const auto ahead = std::ranges::count_if(ranks, [xp](const Rank& other) { return other.xp > xp; });
    return {{"position", std::to_string(ahead + 1)},
            {"username", pupil.username.empty() ? pupil.name : pupil.username},
            {"avatar_url", visit.Portrait(pupil.avatar)},
            {"xp_number", std::to_string(xp)},
            {"xp_level", std::to_string(pupil.level)},
            {"is_current_user", pupil.id == visit.account.id},
            {"is_friend", isFriend}};
}

Json ListNode(Visit& visit, const std::string& subject, const std::string& kind) {
    const std::vector<Rank> ranks = Ranks(visit, subject, kind == "friends");
    Json rows = Json::array();
    if (kind == "top") {
        while (rows.size() < std::min(ranks.size(), topList)) rows.push_back(RowOf(visit, ranks, int(rows.size())));
    } else if (ranks.size() > 1) {
        for (const int place : PlacesAroundChild(visit, ranks, kind == "friends"))
            rows.push_back(RowOf(visit, ranks, place));
    }
    return {{"type", "RankingList"}, {"rankings", rows}};
}

Json SendList(Visit& visit, const std::string& subject, const std::string& kind) {
    const std::string href = leaderboards + subject + "/" + kind;
    visit.SendAhead(href, ListNode(visit, subject, kind));
    return Action(href);
}

bool IsKnown(const Visit& visit, const std::string& subject) { return subject == "all" || visit.school->Find(subject); }

}  // namespace

Json SendRankingAroundChild(Visit& visit) {
    Json link = SendList(visit, "all", "close");
    link["show_more"] = Action(leaderboards + "all");
    return link;
}

Reply Leaderboard(Visit& visit) {
    const std::string subject = visit.Name();
    if (!IsKnown(visit, subject)) return Refuse(404, "not_found", "There is no such subject.");
    const Json& words = visit.school->classroom;
    Json subjects = Json::array();
    subjects.push_back({{"label", words.at("all subjects")}, {"href", leaderboards + "all"}});
    for (const Subject* one : SubjectsOf(visit, visit.account))
        subjects.push_back({{"label", one->title}, {"href", leaderboards + one->name}});
    Json search = words.at("show_friends_search");
    search["show"] = CanHaveFriends(visit.account);
    return Give({{"type", "Leaderboard"},
                 {"rankings_close_to_you", SendList(visit, subject, "close")},
                 {"friends_rankings", SendList(visit, subject, "friends")},
                 {"global_rankings", SendList(visit, subject, "top")},
                 {"subjects", subjects},
                 {"show_friends_search", search}});
}

Reply RankingList(Visit& visit) {
    if (!IsKnown(visit, visit.names[0])) return Refuse(404, "not_found", "There is no such subject.");
    return Give(ListNode(visit, visit.names[0], visit.names[1]));
}

}  // namespace Backend
