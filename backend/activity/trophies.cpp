#include "backend/activity/trophies.h"
#include "backend/accounts/accounts.h"
#include "backend/accounts/player.h"
#include "backend/accounts/wallet.h"
#include "backend/diary/diary.h"
#include "backend/friends/friendships.h"
#include "backend/home/home.h"

namespace Backend {

static constexpr const char *cabinetAddress = "/v3/activity/achievements",
                            *recentAddress = "/v3/activity/achievements/recent";
static constexpr std::size_t recentTrophies = 6;

namespace {

// The trophies of one child.
class Shelf {
public:
    Shelf(Visit& visit, const Account& child) : visit(visit), child(child) {
        const Deeds deeds = DeedsOf(visit, child.id);
        counts = {{"right_answers", deeds.rightAnswers},
                  {"levels_finished", deeds.levels},
                  {"flawless_levels", deeds.flawlessLevels},
                  {"chests_opened", deeds.chests},
                  {"days_played", deeds.days},
                  {"subjects_played", deeds.subjects},
                  {"friends", int(FriendsOf(visit, child).size())},
                  {"gems_earned", child.gems},
                  {"xp_level", LevelAt(child.xp).number}};
        for (const Row& row : visit.database.Run("SELECT rowid AS turn, id FROM trophy WHERE account = ?", {child.id}))
            won[row.Int("id")] = row.Int("turn");

        const std::vector<const Subject*> subjects = SubjectsOf(visit, child);
        for (const Json& trophy : visit.SchoolOf(child).trophies.at("achievements"))
            if (IsWon(trophy) || IsWithinReach(trophy.at("rule"), subjects)) all.push_back(trophy);
    }

    Json all = Json::array();  // without those that the child cannot win

    static std::string ReasonOf(const Json& trophy) { return "trophy/" + trophy.at("id").dump(); }
    bool IsWon(const Json& trophy) const { return won.contains(trophy.at("id").get<int>()); }

    const Json* Find(const std::string& id) const {
        for (const Json& trophy : all)
            if (trophy.at("id").dump() == id) return &trophy;
        return nullptr;
    }

    int Percentage(const Json& trophy) const {
        if (IsWon(trophy)) return 100;
        const Json& rule = trophy.at("rule");
        const int count = rule.contains("subject") ? DeedsOf(visit, child.id, 0, rule.at("subject")).levels
                                                   : counts.at(rule.at("count"));
        return std::min(100, 100 * count / rule.at("at least").get<int>());
    }

    Json NodeOf(const Json& trophy) const {
        Json node = trophy;
        node.erase("rule");
        node["type"] = "Trophy";
        node["image_url"] = visit.Picture(trophy.at("image_url"));
        node["achieved"] = IsWon(trophy);
        node["achievement_progress"] = IsWon(trophy) ? 100 : std::min(Percentage(trophy), 99);
        node["reward_collected"] = IsBooked(visit, child.id, ReasonOf(trophy));
        node["collect_coins_reward"] = Action(cabinetAddress + ("/" + trophy.at("id").dump()) + "/collect");
        node["show_trophy"] = Action(recentAddress);
        return node;
    }

    // Those that wait come first, then the latest that were won, then the nearest. Of several for the same thing, which
    // are listed from easy to hard, only the next one is near.
    Json List(std::size_t most) const {
        std::multimap<std::tuple<bool, bool, bool, int>, Json> ranked;
        std::set<std::pair<std::string, std::string>> aims;
        for (const Json& trophy : all) {
            const Json& rule = trophy.at("rule");
            const bool isFar = !IsWon(trophy) && !aims.emplace(rule.at("count"), rule.value("subject", "")).second;
            Json node = NodeOf(trophy);
            const int lead = IsWon(trophy) ? won.at(trophy.at("id")) : node["achievement_progress"].get<int>();
            const bool isCollected = node["reward_collected"];
            ranked.emplace(std::tuple(!IsWon(trophy), isCollected, isFar, -lead), std::move(node));
        }
        Json nodes = Json::array();
        for (auto& [rank, node] : ranked)
            if (nodes.size() < most) nodes.push_back(std::move(node));
        return {{"type", "AchievementList"}, {"achievements", nodes}, {"show_more", Action(cabinetAddress)}};
    }

private:
    // Behind each level of a mission but the first lies a chest, or behind its only one.
    bool IsWithinReach(const Json& rule, const std::vector<const Subject*>& subjects) const {
        if (rule.at("count") == "friends") return CanHaveFriends(child);
        const std::string own = rule.value("subject", "");
        std::size_t levels = 0, chests = 0;
        for (const Subject* subject : subjects)
            for (const Mission& mission : subject->missions) {
                if (!own.empty() && own != subject->name) continue;
                levels += mission.levels.size();
                chests += std::max<std::size_t>(mission.levels.size() - 1, 1);
            }
        const std::map<std::string, std::size_t> most = {
            {"subjects_played", subjects.size()}, {"levels_finished", levels}, {"chests_opened", chests}};
        const auto limit = most.find(rule.at("count"));
        return limit == most.end() || rule.at("at least").get<std::size_t>() <= limit->second;
    }

    Visit& visit;
    const Account child;
    std::map<std::string, int> counts;
    std::map<int, int> won;  // by their ids: later ones have higher numbers
};

}  // namespace

void AwardTrophies(Visit& visit, int account, bool isPushed) {
    const Account child = FindAccount(visit, account).value();
    if (child.isParent) return;
    const Shelf shelf(visit, child);
    for (const Json& trophy : shelf.all) {
        if (shelf.IsWon(trophy) || shelf.Percentage(trophy) < 100) continue;
        visit.database.Run("INSERT INTO trophy VALUES (?, ?)", {account, trophy.at("id").get<int>()});
        const TextMap gaps = {{"trophy", trophy.value("title", "")}, {"coins", trophy.at("reward_coins").dump()}};
        Send(visit, child, {.when = "trophy", .about = trophy.at("id").dump(), .gaps = gaps, .isPushed = isPushed});
    }
}

void AddTrophy(Visit& visit, const MessageShown& shown) {
    if (shown.when != "trophy") return;
    const Shelf shelf(visit, shown.reader);
    if (const Json* trophy = shelf.Find(shown.about)) shown.message["content"] = shelf.NodeOf(*trophy);
}

Json SendRecentTrophies(Visit& visit) {
    const Shelf shelf(visit, visit.account);
    visit.SendAhead(cabinetAddress, shelf.List(shelf.all.size()));
    visit.SendAhead(recentAddress, shelf.List(recentTrophies));
    return {{"href", recentAddress}, {"show_more", Action(cabinetAddress)}};
}

Reply Cabinet(Visit& visit) {
    const Shelf shelf(visit, visit.account);
    return Give(shelf.List(shelf.all.size()));
}

Reply RecentTrophies(Visit& visit) { return Give(Shelf(visit, visit.account).List(recentTrophies)); }

Reply CollectTrophy(Visit& visit) {
    const Shelf shelf(visit, visit.account);
    const Json* trophy = shelf.Find(visit.Name());
    if (!trophy || !shelf.IsWon(*trophy)) return Refuse(400, "not_won", "This trophy has not been won.");
    Pay(visit, visit.account.id, Shelf::ReasonOf(*trophy), {.coins = trophy->at("reward_coins")});
    TellOfWallet(visit);
    return Give({{"ok", 1}});
}

}  // namespace Backend
