#include "backend/parents/parent_home.h"

#include "backend/parents/family.h"
#include "backend/parents/overview.h"
#include "backend/parents/ratings.h"
#include "backend/school/wording.h"

namespace Backend {

static Json ChildEntry(Visit& visit, const Account& child) {
    return {{"id", std::to_string(child.id)},
            {"display_name", child.name},
            {"avatar_url", visit.Portrait(child.avatar)},
            {"report_message", ReportOfTheWeek(visit, child)},
            {"overview_url", OverviewUrl(visit, child)},
            {"formatted_total_xp", std::to_string(child.xp)},
            {"dictavo_provider_chooser_url", ""},
            {"should_set_password", NeedsLogin(child)}};
}

static Json ParentBanners(Visit& visit) {
    Json banners = visit.school->parents.at("banners");
    for (Json& banner : banners) {
        banner["href"] = visit.request.address + "/login/" + banner.at("href").get<std::string>();
        banner["image_url"] = visit.Picture(banner.at("image_url"));
    }
    return banners;
}

// Another one for each child, of signs that cannot be mistaken for each other: "K7M-42P".
static std::string ReferralCode(const Account& child) {
    constexpr std::string_view signs = "23456789ABCDEFGHJKLMNPQRSTUVWXYZ";
    std::uint32_t scrambled = std::uint32_t(child.id) * 2654435761u;
    std::string code;
    for (int i = 0; i < 6; ++i, scrambled /= signs.size()) code += signs[scrambled % signs.size()];
    return code.insert(3, "-");
}

static Json Referrals(Visit& visit, const std::vector<Account>& children) {
    if (children.empty()) return nullptr;
    const Json& texts = visit.school->parents.at("friendship_discount");
    Json codes = Json::array();
    for (const Account& child : children) {
        const TextMap values{{"name", child.name}, {"code", ReferralCode(child)}};
        Json entry{{"code", ReferralCode(child)}};
        for (const auto& [key, text] : texts.at("children_code").items())
            entry[key] = FillGaps(text.get<std::string>(), values);
        codes.push_back(entry);
    }
    return {{"description", texts.at("description")},
            {"instruction", texts.at("instruction")},
            {"children_codes", codes}};
}

Reply ParentHome(Visit& visit) {
    const std::vector<Account> children = ChildrenOf(visit, visit.account);
    Json home{{"type", "ParentHomeModel"},
              {"splash_battle_enabled", !children.empty()},
              {"children", Json::array()},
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
    return Give(home);
}

}  // namespace Backend
