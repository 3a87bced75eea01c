#include "backend/activity/adventures.h"

#include "backend/accounts/wallet.h"
#include "backend/inbox/inbox.h"
#include "backend/missions/tree.h"

namespace Backend {

void RewardAdventure(Visit& visit, const LevelFinished& finished) {
    const Mission& played = *finished.level.mission;
    const Tree tree(visit);
    for (const MissionGroup& group : GroupsOf(*visit.school, *visit.school->Find(played.subject), played.segment)) {
        const bool isDone =
            std::ranges::count(group.missions, &played) > 0 &&
            std::ranges::all_of(group.missions, [&](const Mission* part) { return tree.IsFinished(*part); });
        const std::string reason = "adventure/" + group.Name();
        if (group.Coins() == 0 || !isDone || !Pay(visit, visit.account.id, reason, {.coins = group.Coins()})) continue;
        Send(visit, visit.account,
             {.when = "adventure finished",
              .about = group.Name(),
              .gaps = {{"adventure", group.written.at("title")}, {"coins", std::to_string(group.Coins())}}});
    }
}

}  // namespace Backend
