#include "backend/parents/parent_home.h"

#include "backend/parents/family.h"
#include "backend/parents/notices.h"
#include "backend/parents/overview.h"
#include "backend/parents/ratings.h"
#include "backend/parents/referrals.h"
#include "backend/parents/report.h"

namespace Backend {

static Json ChildEntry(Visit& visit, const Account& child) {
    Json entry{{"id", std::to_string(child.id)},
               {"display_name", child.name},
               {"avatar_url", visit.Portrait(child.avatar)},
               {"report_message", ReportOfTheWeek(visit, child)},
               {"overview_url", OverviewUrl(visit, child)},
               {"formatted_total_xp", std::to_string(child.xp)},
               {"dictavo_provider_chooser_url", ""},
               {"should_set_password", NeedsLogin(child)}};
    visit.Announce(ChildListed{child, entry});
    return entry;
}

static Json ParentBanners(Visit& visit) {
    Json banners = visit.school->parents.at("banners");
    for (Json& banner : banners) {
        banner["href"] = visit.request.address + "/login/" + banner.at("href").get<std::string>();
        banner["image_url"] = visit.Picture(banner.at("image_url"));
    }
    return banners;
}

Reply ParentHome(Visit& visit) {
    const std::vector<Account> children = ChildrenOf(visit, visit.account);
    Json home{{"type", "ParentHomeModel"},
              {"splash_battle_enabled", !children.empty()},
              {"children", Json::array()},
              {"add_child_url", FormForNewChildUrl(visit, visit.account)},
              {"promotions", visit.school->parents.at("promotions")},
              {"banners", ParentBanners(visit)},
              {"friendship_discount", Referrals(visit, children)},
              {"notification_settings", Action("/v3/notifications")},
              {"privacy", Action("/v3/parent/privacy")}};
    for (const Account& child : children) {
        home["children"].push_back(ChildEntry(visit, child));
        if (NeedsLogin(child))
            home["edit_child_profile"] = Action("/v3/parent/children/" + std::to_string(child.id) + "/login");
    }
    AskParentForRating(visit, home, children);
    if (!home.contains("nps")) TellParentOfWeek(visit);  // one thing at a time
    return Give(home);
}

}  // namespace Backend
